import type { Keyboard } from './keyboard_types';

/** Minimum height of a keyboard. Smaller changes of the visible part come from the browser's own bars. */
const LEAST_HEIGHT = 120;

function height() {
  const covered = window.innerHeight - (window.visualViewport?.height ?? window.innerHeight);
  return covered > LEAST_HEIGHT ? covered : 0;
}

export const keyboard: Keyboard = {
  get height() {
    return height();
  },
  listen(listener) {
    const report = () => listener(height());
    window.visualViewport?.addEventListener('resize', report);
    return () => window.visualViewport?.removeEventListener('resize', report);
  },
  dismiss() {
    const focused = document.activeElement;
    if (focused instanceof HTMLElement && focused.matches('input, textarea, [contenteditable]'))
      focused.blur();
  },
};
