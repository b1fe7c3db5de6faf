import { type RefObject, useEffect } from 'react';
import type { View } from 'react-native';

import type { Refresher } from './refresher';

/** A pointer that has moved less has clicked. */
const SLOP = 8;

export function useBrowserPull(
  frame: RefObject<View | null>,
  refresher: Refresher,
  { canRefresh, canLoad }: { canRefresh: boolean; canLoad: boolean },
) {
  useEffect(() => {
    const view = frame.current as unknown as HTMLElement;
    const { pull, flow, isHorizontal, start } = refresher;
    const listeners = new AbortController();
    const { signal } = listeners;

    /** Where something is along the list and across it. */
    const place = ({ clientX, clientY }: { clientX: number; clientY: number }) =>
      isHorizontal ? { along: clientX, across: clientY } : { along: clientY, across: clientX };

    let last = { along: 0, across: 0 };
    /** Whether the finger pulls or scrolls; its first move decides. */
    let pulls: boolean | undefined;
    let touched: EventTarget | null = null;
    const onTouchStart = ({ target, touches }: TouchEvent) => {
      last = place(touches[0]!);
      pulls = undefined;
      touched?.removeEventListener('touchmove', onLostMove);
      touched = target;
      touched?.addEventListener('touchmove', onLostMove, { signal, passive: false });
    };
    // The browser takes a finger away as soon as it could scroll with it, even at the end of a list.
    const onTouchMove = (event: TouchEvent) => {
      const now = place(event.touches[0]!);
      const way = now.along - last.along;
      const isAlong = Math.abs(way) > Math.abs(now.across - last.across);
      last = now;

      const step = start === 'bottom' ? -way : way;
      const isAtEdge = step > 0 ? canRefresh && refresher.isAtStart : canLoad && refresher.distanceToEnd < 1;
      const isPulled = pull.get() !== 0;
      pulls ??= event.cancelable && isAlong && (isPulled || isAtEdge);
      if (!pulls) return;
      event.preventDefault();
      // Having lost the finger once, the browser does not scroll with it when it turns back.
      if (!isPulled && !isAtEdge) refresher.scrollBy(-step);
    };
    // The moves of a finger go to what it has touched, even when a change of the list has taken that off the page.
    const onLostMove = (event: Event) => {
      if (!(event.target as Node).isConnected) onTouchMove(event as TouchEvent);
    };
    view.addEventListener('touchstart', onTouchStart, { signal, capture: true, passive: true });
    view.addEventListener('touchmove', onTouchMove, { signal, capture: true, passive: false });

    // A row must not take the end of a pull for a click.
    let pressed = last;
    const onPointerDown = (event: PointerEvent) => (pressed = place(event));
    const onClick = (event: MouseEvent) => {
      if (pull.get() !== 0 && Math.abs(place(event).along - pressed.along) > SLOP) event.stopPropagation();
    };
    view.addEventListener('pointerdown', onPointerDown, { signal, capture: true });
    view.addEventListener('click', onClick, { signal, capture: true });

    // A list that fits into its frame does not scroll, and so would never load more.
    const onWheel = ({ deltaX, deltaY }: WheelEvent) => {
      if ((isHorizontal ? deltaX : deltaY) > 0) flow.scrolled(refresher.distanceToEnd);
    };
    view.addEventListener('wheel', onWheel, { signal, passive: true });
    return () => listeners.abort();
  }, [frame, refresher, canRefresh, canLoad]);
}
