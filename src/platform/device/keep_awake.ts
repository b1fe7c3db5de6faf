import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';

import { untilInFront } from '../app/until_in_front';
import type { Unsubscribe } from '../emitter';
import { LogUtil } from '../log_util';
import { takingTurns } from '../taking_turns';

let holders = 0;
const inTurn = takingTurns();

/**
 * One after the other, with the app in front. Android refuses both while it draws the app anew: who could not let go then
 * would stand in the way of all later ones.
 */
const inFront = (work: () => Promise<void>) =>
  inTurn(() => untilInFront().then(work)).catch(error => LogUtil.v(`keep awake: ${String(error)}`));

/**
 * Keeps the screen on until the returned function is called. Each holder has a tag of its own, so the screen
 * sleeps only when the last has let go. A browser may refuse.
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

/** For work that a phone breaks off when it locks itself, as it does when its user only waits. */
export async function whileAwake<T>(work: () => Promise<T>): Promise<T> {
  const letSleep = keepAwake();
  try {
    return await work();
  } finally {
    letSleep();
  }
}
