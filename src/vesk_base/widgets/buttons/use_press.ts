import { useContext, useState } from 'react';
import { Platform } from 'react-native';

import { LogUtil } from '@/platform/log_util';

import { OnePress } from '../../utils/one_press';
import { VeskApplication } from '../../vesk_application';
import { useSelector } from '../provider_widget';
import { SurroundingsContext } from '../scope';

/** What a button does. While a promise that it answers is open, the button works and takes no further press. */
export type OnTap = () => unknown;

/** Milliseconds that work may take before its button shows it. */
const PATIENCE = 80;

const stack = VeskApplication.routeObserver;

const isPromise = (it: unknown): it is Promise<unknown> =>
  typeof (it as Promise<unknown> | null)?.then === 'function';

/**
 * What a screen reader hears of a button that works. Android would go on calling it busy, and nothing else, when the work
 * is done (BaseViewManager.java, updateViewContentDescription), so there it counts as disabled meanwhile.
 */
export const working = (isWorking: boolean) =>
  Platform.OS === 'android' ? { 'aria-disabled': isWorking } : { 'aria-busy': isWorking };

/** One press, one request. `isWorking` asks for a sign of it on the button. */
export function usePress(onTap: OnTap) {
  const [press] = useState(() => new OnePress());
  const [isSlow, setSlow] = useState(false);
  // A question or a page that the press has opened waits for the user, and not she for the button.
  const { route } = useContext(SurroundingsContext);
  const isWorking = useSelector(stack, () => isSlow && (!route || stack.top === route));

  const follow = async (work: Promise<unknown>) => {
    const timer = setTimeout(() => setSlow(true), PATIENCE);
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
