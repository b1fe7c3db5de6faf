import { useSyncExternalStore } from 'react';

import { appLife } from '@/platform/app/app_life';

const listen = (onChange: () => void) => appLife.listen(onChange);

/** The day. Whoever comes back to the app on another one gets it anew: what was said today is of yesterday then. */
export const useToday = () => useSyncExternalStore(listen, () => new Date().toDateString());
