import type { Levels } from './levels_types';

/** Opacity of the black layer at the lowest brightness, at which the page can still be seen. */
const DARKEST = 0.8;

let brightness = 1;
let shade: HTMLElement | undefined;

async function setBrightness(value: number) {
  brightness = value;
  shade ??= Object.assign(document.createElement('div'), { id: 'shade' });
  shade.style.cssText = `position:fixed;inset:0;pointer-events:none;background:#000;opacity:${(1 - value) * DARKEST}`;
  if (value < 1) document.body.append(shade);
  else shade.remove();
}

/** The video of the page on top. */
const video = () => [...document.querySelectorAll('video')].findLast(it => !it.closest('[inert]'));

let changed: HTMLVideoElement | undefined;

/**
 * A page cannot change the device's volume and brightness. This changes the volume of the visible video instead, and
 * darkens the page with a black layer.
 */
export const levels: Levels = {
  volume: {
    read: async () => video()?.volume ?? 1,
    async set(value) {
      changed = video();
      if (changed) changed.volume = value;
    },
    async giveBack(before) {
      if (changed) changed.volume = before;
      changed = undefined;
    },
  },
  brightness: { read: async () => brightness, set: setBrightness, giveBack: setBrightness },
};
