import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';

import { untilForeground } from '../app/until_foreground';
import type { Unsubscribe } from '../emitter';
import { LogUtil } from '../log_util';
import { oneAtATime } from '../one_at_a_time';

let holders = 0;
const oneByOne = oneAtATime();

/**
 * Runs tasks one after the other, and only in the foreground. expo-keep-awake fails while Android recreates the
 * activity. If a deactivation failed, its tag would stay, and later activations would have no effect
 * (ExpoKeepAwakeManager.kt).
 */
const inFront = (work: () => Promise<void>) =>
  oneByOne(() => untilForeground().then(work)).catch(error => LogUtil.v(`keep awake: ${String(error)}`));

/**
 * Keeps the screen on until the returned function is called. Each call has a tag of its own, so the screen may turn off
 * only after the last release. Browsers may refuse.
 */
export function keepAwake(): Unsubscribe {
  const tag = `holder-${++holders}`;
  let isWanted = true;
  let isHeld = false;
  inFront(async () => {
    if (!isWanted) return;
    await activateKeepAwakeAsync(tag);
    isHeld = true;
  });
  return () => {
    isWanted = false;
    inFront(async () => {
      if (isHeld) await deactivateKeepAwake(tag);
      isHeld = false;
    });
  };
}

/** Keeps the screen on during work that the phone would interrupt by locking itself while the user waits. */
export async function whileAwake<T>(work: () => Promise<T>): Promise<T> {
  const letSleep = keepAwake();
  try {
    return await work();
  } finally {
    letSleep();
  }
}
