import { setTimeout as sleep } from 'node:timers/promises';

import type { Locator, Page } from 'playwright-core';

type Point = readonly [x: number, y: number];

/** Returns the place of an element once it is at rest and uncovered, since an earlier touch would miss it. */
export async function restingPlace(what: Locator) {
  await what.tap({ trial: true });
  return (await what.boundingBox())!;
}

/** Moves one finger or several, each in a straight line. `beforeLift` runs while they still lie on the screen. */
export async function slide(
  page: Page,
  ways: [from: Point, to: Point][],
  beforeLift?: () => Promise<unknown>,
) {
  const devTools = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove', share: number) =>
    devTools.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: ways.map(([from, to], id) => ({
        id,
        x: from[0] + (to[0] - from[0]) * share,
        y: from[1] + (to[1] - from[1]) * share,
      })),
    });
  await touch('touchStart', 0);
  for (let step = 1; step <= 15; step++) await touch('touchMove', step / 15);
  await beforeLift?.();
  await devTools.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  await devTools.detach();
}

export const swipe = (page: Page, from: Point, to: Point, beforeLift?: () => Promise<unknown>) =>
  slide(page, [[from, to]], beforeLift);

/** Taps twice, without waiting for the browser's reply: a busy machine would otherwise delay the second tap. */
export async function doubleTap(
  what: Locator,
  gap = 100,
  place?: Awaited<ReturnType<Locator['boundingBox']>>,
) {
  const { x, y, width, height } = (place ?? (await what.boundingBox()))!;
  const devTools = await what.page().context().newCDPSession(what.page());
  const tap = () =>
    [[{ x: x + width / 2, y: y + height / 2 }], []].map(touchPoints =>
      devTools.send('Input.dispatchTouchEvent', {
        type: touchPoints.length ? 'touchStart' : 'touchEnd',
        touchPoints,
      }),
    );
  const first = tap();
  await sleep(gap);
  await Promise.all([...first, ...tap()]);
  await devTools.detach();
}
