import { type RefObject, useEffect } from 'react';
import type { View } from 'react-native';

import type { Refresher } from './refresher';

/** Up to this many pixels of movement, a press still counts as a click. */
const SLOP = 8;

/** Workarounds for the pull gesture in browsers, which handle touches, clicks and the wheel in their own way. */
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

    /** The position of a touch or pointer, along and across the scroll direction. */
    const place = ({ clientX, clientY }: { clientX: number; clientY: number }) =>
      isHorizontal ? { along: clientX, across: clientY } : { along: clientY, across: clientX };

    let last = { along: 0, across: 0 };
    /** Whether the touch pulls the list instead of scrolling it. Decided by its first move. */
    let pulls: boolean | undefined;
    let touched: EventTarget | null = null;
    const onTouchStart = ({ target, touches }: TouchEvent) => {
      last = place(touches[0]!);
      pulls = undefined;
      touched?.removeEventListener('touchmove', onLostMove);
      touched = target;
      touched?.addEventListener('touchmove', onLostMove, { signal, passive: false });
    };
    // A browser cancels the pointer events, which the pull gesture needs, as soon as it may scroll, even at the end of
    // a list. `preventDefault` on the first move stops that.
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
      // The same touch has pushed the pulled list back, and now scrolls it. This has to be done in code, because the
      // browser no longer scrolls after `preventDefault`.
      if (!isPulled && !isAtEdge) refresher.scrollBy(-step);
    };
    // Touch events go to the element that was touched first, even if the list has removed it since.
    const onLostMove = (event: Event) => {
      if (!(event.target as Node).isConnected) onTouchMove(event as TouchEvent);
    };
    view.addEventListener('touchstart', onTouchStart, { signal, capture: true, passive: true });
    view.addEventListener('touchmove', onTouchMove, { signal, capture: true, passive: false });

    // The end of a pull must not count as a click on a row.
    let pressed = last;
    const onPointerDown = (event: PointerEvent) => (pressed = place(event));
    const onClick = (event: MouseEvent) => {
      if (pull.get() !== 0 && Math.abs(place(event).along - pressed.along) > SLOP) event.stopPropagation();
    };
    view.addEventListener('pointerdown', onPointerDown, { signal, capture: true });
    view.addEventListener('click', onClick, { signal, capture: true });

    // Also loads more when the wheel turns on a list that is shorter than its view: such a list does not scroll.
    const onWheel = ({ deltaX, deltaY }: WheelEvent) => {
      if ((isHorizontal ? deltaX : deltaY) > 0) flow.scrolled(refresher.distanceToEnd);
    };
    view.addEventListener('wheel', onWheel, { signal, passive: true });
    return () => listeners.abort();
  }, [frame, refresher, canRefresh, canLoad]);
}
