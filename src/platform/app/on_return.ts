import type { Unsubscribe } from '../emitter';
import { appLife } from './app_life';

/** Tells when the user is back from another app. On an iPhone a look at her notifications is none. */
export function onReturn(listener: () => void): Unsubscribe {
  let isAway = appLife.state === 'paused';
  return appLife.listen(state => {
    if (state === 'resumed' && isAway) listener();
    if (state !== 'inactive') isAway = state === 'paused';
  });
}
