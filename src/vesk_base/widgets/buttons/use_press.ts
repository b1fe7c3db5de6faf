import { useContext, useState } from 'react';
import { Platform } from 'react-native';

import { LogUtil } from '@/platform/log_util';

import { OnePress } from '../../utils/one_press';
import { VeskApplication } from '../../vesk_application';
import { useSelector } from '../provider_widget';
import { SurroundingsContext } from '../scope';

/** The action of a button. If it returns a promise, the button is busy and ignores taps until that settles. */
export type OnTap = () => unknown;

/** Milliseconds after which a button shows that it is busy. */
const BUSY_DELAY = 80;

const stack = VeskApplication.routeObserver;

const isPromise = (it: unknown): it is Promise<unknown> =>
  typeof (it as Promise<unknown> | null)?.then === 'function';

/**
 * The accessibility props of a busy button. On Android it is only marked as disabled, because its description would
 * remain "busy" for good after `aria-busy` (BaseViewManager.java, updateViewContentDescription).
 */
export const working = (isWorking: boolean) =>
  Platform.OS === 'android' ? { 'aria-disabled': isWorking } : { 'aria-busy': isWorking };

/** Ignores further taps while the action of the last one is running. If `isWorking` is true, show a busy state. */
export function usePress(onTap: OnTap) {
  const [press] = useState(() => new OnePress());
  const [isSlow, setSlow] = useState(false);
  // Not busy while a dialog or page is open above the button: the action then waits for the user.
  const { route } = useContext(SurroundingsContext);
  const isWorking = useSelector(stack, () => isSlow && (!route || stack.top === route));

  const follow = async (work: Promise<unknown>) => {
    const timer = setTimeout(() => setSlow(true), BUSY_DELAY);
    try {
      await work;
    } catch (error) {
      LogUtil.e(error);
    } finally {
      clearTimeout(timer);
      setSlow(false);
    }
  };

  const tap = () => {
    if (press.isTaken()) return;
    const work = onTap();
    if (isPromise(work)) void press.run(() => follow(work));
  };
  return { isWorking, tap };
}
