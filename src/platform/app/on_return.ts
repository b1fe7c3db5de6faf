import type { Unsubscribe } from '../emitter';
import { appLife } from './app_life';

/** Tells when the user leaves for another app, and when she is back. On an iPhone a look at her notifications is neither. */
export function followAbsence(listener: (isAway: boolean) => void): Unsubscribe {
  let isAway = appLife.state === 'paused';
  return appLife.listen(state => {
    if (state === 'inactive' || isAway === (state === 'paused')) return;
    isAway = !isAway;
    listener(isAway);
  });
}

/** Tells when the user is back from another app. */
export const onReturn = (listener: () => void): Unsubscribe =>
  followAbsence(isAway => {
    if (!isAway) listener();
  });
