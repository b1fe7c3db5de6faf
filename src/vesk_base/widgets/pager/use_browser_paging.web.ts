import { type RefObject, useEffect, useEffectEvent } from 'react';
import type { View, ViewStyle } from 'react-native';

/** Without this, each frame of a move paints the whole window anew, with all the pages that are covered. */
export const OWN_LAYER = { willChange: 'transform' } as ViewStyle;

/** Turns of the wheel that follow each other within so many milliseconds are one push. */
const PAUSE = 150;
/** Pixels of one push that turn a page. */
const PUSH = 30;

/** Whether something between the pointer and the pager can scroll that way. */
function scrollsInside(event: Event, frame: HTMLElement, isUpAndDown: boolean, way: number) {
  for (let it = event.target as Element | null; it && it !== frame; it = it.parentElement) {
    const [offset, room, overflow] = isUpAndDown
      ? [it.scrollTop, it.scrollHeight - it.clientHeight, getComputedStyle(it).overflowY]
      : [it.scrollLeft, it.scrollWidth - it.clientWidth, getComputedStyle(it).overflowX];
    if (!/auto|scroll/.test(overflow)) continue;
    // A chat's list stands on its head.
    const isInverted = isUpAndDown && new DOMMatrix(getComputedStyle(it).transform).d < 0;
    if (way > 0 !== isInverted ? offset < room - 1 : offset > 0) return true;
  }
  return false;
}

/** Turns one page for each push of the wheel, and keeps the browser from taking the pointer away. */
export function useBrowserPaging(
  frame: RefObject<View | null>,
  isEnabled: boolean,
  isUpAndDown: boolean,
  onStep: (step: 1 | -1, distance: number) => void,
) {
  const step = useEffectEvent(onStep);
  useEffect(() => {
    if (!isEnabled) return;
    const view = frame.current as unknown as HTMLElement;
    const listeners = new AbortController();
    const { signal } = listeners;
    const axes = (x: number, y: number) => (isUpAndDown ? ([y, x] as const) : ([x, y] as const));

    let lastTurn = -Infinity;
    let pushed = 0;
    let isSpent = false;
    const onWheel = (event: WheelEvent) => {
      const [along, across] = axes(event.deltaX, event.deltaY);
      if (Math.abs(along) <= Math.abs(across) || event.ctrlKey) return;
      if (event.timeStamp - lastTurn > PAUSE) [pushed, isSpent] = [0, false];
      lastTurn = event.timeStamp;
      // The push that brings a list to its end does not turn the page as well.
      if (event.defaultPrevented || scrollsInside(event, view, isUpAndDown, along))
        return void (isSpent = true);
      event.preventDefault();
      pushed += along;
      if (isSpent || Math.abs(pushed) < PUSH) return;
      isSpent = true;
      step(pushed > 0 ? 1 : -1, Math.abs(pushed));
    };
    view.addEventListener('wheel', onWheel, { signal, passive: false });

    // The browser takes a finger away as soon as it lies on a list, even at the end of that list.
    let down: Touch;
    let pages: boolean | undefined;
    const onTouchStart = ({ touches }: TouchEvent) => ([down, pages] = [touches[0]!, undefined]);
    const onTouchMove = (event: TouchEvent) => {
      const now = event.touches[0]!;
      const [along, across] = axes(down.clientX - now.clientX, down.clientY - now.clientY);
      pages ??= Math.abs(along) > Math.abs(across) && !scrollsInside(event, view, isUpAndDown, along);
      if (pages && event.cancelable) event.preventDefault();
    };
    view.addEventListener('touchstart', onTouchStart, { signal, capture: true, passive: true });
    view.addEventListener('touchmove', onTouchMove, { signal, capture: true, passive: false });

    // A mouse on a picture would carry the picture away instead of the page.
    view.addEventListener('dragstart', event => event.preventDefault(), { signal });
    return () => listeners.abort();
  }, [frame, isEnabled, isUpAndDown]);
}
