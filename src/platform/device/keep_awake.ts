import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';

import type { Unsubscribe } from '../emitter';
import { LogUtil } from '../log_util';

let holders = 0;

/**
 * Keeps the screen on until the returned function is called. Each holder has a tag of its own, so the screen
 * sleeps only when the last has let go. A browser may refuse.
 */
export function keepAwake(): Unsubscribe {
  const tag = `holder-${++holders}`;
  const note = (error: unknown) => LogUtil.v(`keep awake: ${String(error)}`);
  let held: Promise<void> | null = activateKeepAwakeAsync(tag);
  held.catch(note);
  return () => {
    // The hold may not have been granted yet.
    held?.then(() => deactivateKeepAwake(tag)).catch(note);
    held = null;
  };
}

/** For work that a phone breaks off when it locks itself, as it does when its user only waits. */
export async function whileAwake<T>(work: () => Promise<T>): Promise<T> {
  const letSleep = keepAwake();
  try {
    return await work();
  } finally {
    letSleep();
  }
}
