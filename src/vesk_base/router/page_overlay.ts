import type { ReactNode } from 'react';

import { overlay } from '@/platform/view/overlay_host';

import { VeskApplication } from '../vesk_application';

/**
 * Shows a menu above the page on top, which the user's step back dismisses. It must not lie over what opens next, as
 * an incoming call, so then it is dismissed too.
 */
export function showOverPage(build: () => ReactNode, dismiss: () => void): () => void {
  const stack = VeskApplication.routeObserver;
  const { top } = stack;
  const remove = overlay.insert(build, { onBack: dismiss });
  // An entry of the menu may have opened the page; it comes to its end first.
  const stop = stack.addListener(() => stack.top !== top && queueMicrotask(dismiss));
  return () => {
    stop();
    remove();
  };
}
