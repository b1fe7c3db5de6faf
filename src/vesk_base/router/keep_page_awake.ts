import { keepAwake } from '@/platform/device/keep_awake';
import type { Unsubscribe } from '@/platform/emitter';

import { VeskApplication } from '../vesk_application';
import type { AppRoute } from './app_route';

const stack = VeskApplication.routeObserver;

/** Keeps the screen on while no other page covers this one: a phone left on another page should go to sleep. */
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
