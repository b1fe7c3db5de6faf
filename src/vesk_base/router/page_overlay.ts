import type { ReactNode } from 'react';

import { overlay } from '@/platform/view/overlay_host';

import { VeskApplication } from '../vesk_application';

/**
 * Shows a menu above the top page. `dismiss` is called when the user goes back, and when another route comes to the
 * top: the menu must not cover an incoming call, for example.
 */
export function showOverPage(build: () => ReactNode, dismiss: () => void): () => void {
  const stack = VeskApplication.routeObserver;
  const { top } = stack;
  const remove = overlay.insert(build, { onBack: dismiss });
  // Deferred, since the code of the menu entry that has opened the page may still be running.
  const stop = stack.addListener(() => stack.top !== top && queueMicrotask(dismiss));
  return () => {
    stop();
    remove();
  };
}
