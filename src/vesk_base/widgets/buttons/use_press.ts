import { useState } from 'react';

import { LogUtil } from '@/platform/log_util';

import { OnePress } from '../../utils/one_press';

/** What a button does. While a promise that it answers is open, the button works and takes no further press. */
export type OnTap = () => unknown;

/** Milliseconds that work may take before its button shows it. */
const PATIENCE = 80;

const isPromise = (it: unknown): it is Promise<unknown> =>
  typeof (it as Promise<unknown> | null)?.then === 'function';

/** One press, one request, and a sign of it on the button. */
export function usePress(onTap: OnTap) {
  const [press] = useState(() => new OnePress());
  const [isWorking, setWorking] = useState(false);

  const follow = async (work: Promise<unknown>) => {
    const timer = setTimeout(() => setWorking(true), PATIENCE);
    try {
      await work;
    } catch (error) {
      LogUtil.e(error);
    } finally {
      clearTimeout(timer);
      setWorking(false);
    }
  };

  const tap = () => {
    if (press.isTaken()) return;
    const work = onTap();
    if (isPromise(work)) void press.run(() => follow(work));
  };
  return { isWorking, tap };
}
