import { useAppLife } from '@/platform/app/use_app_life';

/** The day. Whoever comes back to the app on another one gets it anew: what was said today is of yesterday then. */
export const useToday = () => useAppLife(() => new Date().toDateString());
