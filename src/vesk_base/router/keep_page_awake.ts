import { keepAwake } from '@/platform/device/keep_awake';
import type { Unsubscribe } from '@/platform/emitter';

import { VeskApplication } from '../vesk_application';
import type { AppRoute } from './app_route';

const stack = VeskApplication.routeObserver;

/** Keeps the screen on while this page is the uppermost. Beneath another it would let no phone sleep that is put down there. */
export function keepPageAwake(page: AppRoute): Unsubscribe {
  let letSleep: Unsubscribe | null = null;
  const end = () => {
    letSleep?.();
    letSleep = null;
  };
  const follow = () => {
    if (stack.isCovered(page)) end();
    else letSleep ??= keepAwake();
  };
  follow();
  const stopFollowing = stack.addListener(follow);
  return () => {
    stopFollowing();
    end();
  };
}
