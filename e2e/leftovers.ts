/*
 * Finds leaks by comparing what runs in the page before and after repeated visits. The injected
 * script wraps the browser's own functions and keeps its tallies in the page, while a DevTools
 * session adds the listeners of `window` and `document`. The order of calls matters: inject first,
 * call `watchListeners` once the app has loaded but before the page under test opens, take a
 * baseline with `count`, and pass that to `areBackTo` after the visits.
 */
import assert from 'node:assert/strict';

import type { Phone } from './phone';

/**
 * All kinds but `windowListeners` are keys of the object that the injected script returns. That
 * object crosses from the page unchecked, so a kind renamed here must be renamed in the script
 * too.
 */
type Kind =
  'timeouts' | 'intervals' | 'frames' | 'subscriptions' | 'windowListeners' | 'players' | 'recorders';
type Counts = Record<Kind, number>;

/** Counts the page's timers, listeners, players and recorders. Runs in the page before the app does. */
const WATCH = `{
  const timers = new Map();
  for (const [set, clear, repeats] of [['setTimeout', 'clearTimeout', false], ['setInterval', 'clearInterval', true]]) {
    const [start, stop] = [window[set], window[clear]];
    window[set] = (task, time, ...rest) => {
      const id = start(() => (repeats || timers.delete(id), task(...rest)), time);
      timers.set(id, repeats);
      return id;
    };
    window[clear] = id => (timers.delete(id), stop(id));
  }

  // A leaked animation requests one frame after the other.
  const frames = new Set();
  const { requestAnimationFrame: request, cancelAnimationFrame: cancel } = window;
  window.requestAnimationFrame = task => {
    const id = request(time => (frames.delete(id), task(time)));
    frames.add(id);
    return id;
  };
  window.cancelAnimationFrame = id => (frames.delete(id), cancel(id));

  const players = [];
  const create = document.createElement.bind(document);
  document.createElement = (...args) => {
    const element = create(...args);
    if (element instanceof HTMLMediaElement) players.push(element);
    return element;
  };

  const tracks = [];
  const take = navigator.mediaDevices?.getUserMedia.bind(navigator.mediaDevices);
  if (take) navigator.mediaDevices.getUserMedia = wish => take(wish).then(it => (tracks.push(...it.getTracks()), it));

  // Emitters whose listeners are counted: those that got one when the page under test first opened, including all
  // app-wide emitters. Emitters that are created at a later opening belong to that page and are no leak.
  const emitters = new Set();
  let isFirstVisit = false;
  window.watchListeners = () => {
    isFirstVisit = true;
    const { prototype } = appTools.Emitter;
    const { listen } = prototype;
    prototype.listen = function (listener) {
      if (isFirstVisit) emitters.add(this);
      return listen.call(this, listener);
    };
  };

  window.countLeftovers = () => {
    isFirstVisit = false;
    return {
      timeouts: [...timers.values()].filter(it => !it).length,
      intervals: [...timers.values()].filter(it => it).length,
      frames: frames.size,
      subscriptions: [...emitters].reduce((sum, it) => sum + it.listeners.length, appTools.stack.subscriptions.length),
      players: players.filter(it => it.getAttribute('src') || !it.paused).length,
      recorders: tracks.filter(it => it.readyState === 'live').length,
    };
  };
}`;

/**
 * The number of timeouts that a page may leave behind after ten visits: those of toasts, fades and requests, which end
 * by themselves. A leak exceeds it, because each visit adds a timeout.
 */
const PASSING_TIMEOUTS = 4;

/** Counts what a page may leak. Call this before the app starts. */
export async function countLeftovers(phone: Phone) {
  // An init script runs again for each new document, so a reload resets the tallies. A baseline is
  // comparable only within the same document.
  await phone.page.addInitScript(WATCH);
  const devTools = await phone.page.context().newCDPSession(phone.page);
  const count = async (): Promise<Counts> => {
    // Only the browser's console can list the listeners of an object.
    const { result } = await devTools.send('Runtime.evaluate', {
      expression: '[window, document].flatMap(it => Object.values(getEventListeners(it)).flat()).length',
      includeCommandLineAPI: true,
    });
    // The first count also ends the recording of emitters in the page, so a baseline taken before
    // the first visit would miss the emitters of that visit.
    return { ...(await phone.page.evaluate<Counts>('countLeftovers()')), windowListeners: result.value };
  };
  return {
    count,
    // The script patches `appTools.Emitter`, so the app must have loaded by now.
    watchListeners: () => phone.page.evaluate('watchListeners()'),
    async areBackTo(before: Counts) {
      // Timeouts alone get some slack. With 3 timeouts and 2 intervals before, 7 timeouts pass and
      // 8 fail, while a third interval already fails. Lower counts are fine.
      const most: Record<string, number> = { ...before, timeouts: before.timeouts + PASSING_TIMEOUTS };
      const grown = async () =>
        Object.entries(await count())
          .filter(([name, now]) => now > most[name]!)
          .map(([name, now]) => `${name}: ${now}, at most ${most[name]}`);
      // If the wait fails, the assertion counts once more, so that its message names what has
      // grown, such as `intervals: 3, at most 2`.
      await phone
        .until(async () => !(await grown()).length)
        .catch(async () => assert.deepEqual(await grown(), []));
    },
  };
}
