import type { AppLife, LifecycleState } from './app_life_types';
import { fakeApp } from './fake_app';

const current = (): LifecycleState =>
  document.visibilityState === 'hidden' || fakeApp.isInFront ? 'paused' : 'resumed';

/** The app adds this many history entries above the first one, and stays on the top one. */
const TOP = 5;
/**
 * Milliseconds after the last press of the back button until the app returns to its top entry. Longer than the time
 * between two quick presses: a press during the return may count twice, and Chromium may abort running requests.
 */
const QUIET = 1000;

const place = () => (history.state as { place?: number } | null)?.place;

export const appLife: AppLife = {
  get state() {
    return current();
  },
  listen(listener) {
    const report = () => listener(current());
    document.addEventListener('visibilitychange', report);
    const stop = fakeApp.addListener(report);
    return () => {
      document.removeEventListener('visibilitychange', report);
      stop();
    };
  },

  /**
   * Detects the browser's back button. The app adds some history entries and stays on the top one, so that each press
   * leads one entry down and fires `popstate`. It returns to the top after the last press: a press during the return
   * would get lost. Adding new entries does not work, since browsers skip those added without a touch.
   */
  listenToBack(onBack) {
    let last: number;
    let timer: ReturnType<typeof setTimeout>;
    const standOnTop = () => {
      if (place() === undefined) history.replaceState({ place: 0 }, '');
      for (let next = place()! + 1; next <= TOP; next++) history.pushState({ place: next }, '');
      last = TOP;
    };
    const onPopState = () => {
      const now = place();
      // Not the back button: the user has edited the URL behind its "#", which adds a history entry without a `place`.
      if (now === undefined) return standOnTop();
      const presses = last - now;
      last = now;
      clearTimeout(timer);
      if (now < TOP) timer = setTimeout(() => history.go(TOP - now), now === 0 ? 0 : QUIET);
      for (let press = 0; press < presses; press++) onBack();
    };
    standOnTop();
    window.addEventListener('popstate', onPopState);
    return () => {
      clearTimeout(timer);
      window.removeEventListener('popstate', onPopState);
    };
  },

  /** A page cannot close its window, so this leaves an empty one. */
  exit: () => location.replace('about:blank'),
};
