import { useAppLife } from '@/platform/app/use_app_life';

/** The current date. Changes if the user returns to the app on another day, when labels like "yesterday" are stale. */
export const useToday = () => useAppLife(() => new Date().toDateString());
