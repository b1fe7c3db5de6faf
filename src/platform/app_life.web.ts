import type { AppLife, LifecycleState } from './app_life_types';

const current = (): LifecycleState => (document.visibilityState === 'hidden' ? 'paused' : 'resumed');

export const appLife: AppLife = {
  get state() {
    return current();
  },
  listen(listener) {
    const report = () => listener(current());
    document.addEventListener('visibilitychange', report);
    return () => document.removeEventListener('visibilitychange', report);
  },

  /**
   * The browser's history holds two entries of the app: the back button leads to the lower one, where the press
   * is noticed, and the app goes forward to the upper one again. So every press arrives and none leaves the app.
   */
  listenToBack(onBack) {
    const isUpper = () => (history.state as { upper?: boolean } | null)?.upper === true;
    if (!isUpper()) history.pushState({ upper: true }, '');
    const onPopState = () => {
      if (isUpper()) return;
      history.forward();
      onBack();
    };
    window.addEventListener('popstate', onPopState);
    return () => window.removeEventListener('popstate', onPopState);
  },

  /** A page cannot close its window; it leaves a blank one. */
  exit: () => location.replace('about:blank'),
};
