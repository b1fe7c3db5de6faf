import type { Unsubscribe } from '../emitter';
import { appLife } from './app_life';

/**
 * Calls `listener` when the app goes to the background and when it returns. On iOS, a look at the notifications does
 * not count (state `inactive`).
 */
export function followAbsence(listener: (isAway: boolean) => void): Unsubscribe {
  let isAway = appLife.state === 'paused';
  return appLife.listen(state => {
    if (state === 'inactive' || isAway === (state === 'paused')) return;
    isAway = !isAway;
    listener(isAway);
  });
}

/** Calls `listener` when the app returns from the background. */
export const onReturn = (listener: () => void): Unsubscribe =>
  followAbsence(isAway => {
    if (!isAway) listener();
  });
