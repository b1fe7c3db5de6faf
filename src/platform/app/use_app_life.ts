import { useSyncExternalStore } from 'react';

import { appLife } from './app_life';

const listen = (onChange: () => void) => appLife.listen(onChange);

/** Returns the result of `read`, and reads it again whenever the app goes to the background or returns. */
export const useAppLife = <T extends string | boolean>(read: () => T): T =>
  useSyncExternalStore(listen, read);
