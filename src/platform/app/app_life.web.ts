import type { AppLife, LifecycleState } from './app_life_types';
import { playedApp } from './played_app';

const current = (): LifecycleState =>
  document.visibilityState === 'hidden' || playedApp.isInFront ? 'paused' : 'resumed';

/** The place of the app's uppermost history entry above its lowest. */
const TOP = 5;
/** Milliseconds without a press after which the app goes up again. */
const QUIET = 250;

const place = () => (history.state as { place?: number } | null)?.place;

export const appLife: AppLife = {
  get state() {
    return current();
  },
  listen(listener) {
    const report = () => listener(current());
    document.addEventListener('visibilitychange', report);
    const stop = playedApp.addListener(report);
    return () => {
      document.removeEventListener('visibilitychange', report);
      stop();
    };
  },

  /**
   * The app stands on the uppermost of a few history entries of its own. Each press of the back button leads one
   * down, where it is noticed; once no more come, the app goes up again. Going up at once would lose a press that
   * comes meanwhile, and new entries that no touch asked for would be jumped over.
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
      // An address typed behind the open page makes an entry of its own.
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

  /** A page cannot close its window; it leaves a blank one. */
  exit: () => location.replace('about:blank'),
};
