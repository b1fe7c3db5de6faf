import { useSyncExternalStore } from 'react';

import { appLife } from './app_life';

const listen = (onChange: () => void) => appLife.listen(onChange);

/** What `read` answers, looked up anew whenever the user leaves the app or is back. */
export const useAppLife = <T extends string | boolean>(read: () => T): T =>
  useSyncExternalStore(listen, read);
