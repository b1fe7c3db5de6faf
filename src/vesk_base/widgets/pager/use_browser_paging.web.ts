import { type RefObject, useEffect, useEffectEvent } from 'react';
import type { View, ViewStyle } from 'react-native';

/** Without this, a browser repaints the whole window for each frame of a movement, including covered pages. */
export const OWN_LAYER = { willChange: 'transform' } as ViewStyle;

/** Wheel events that follow each other within so many milliseconds count as one push. */
const PAUSE = 150;
/** Pixels of a push that lead to another page. */
const PUSH = 30;

/** Whether an element between the pointer and the pager can scroll in this direction. */
function scrollsInside(event: Event, frame: HTMLElement, isUpAndDown: boolean, way: number) {
  for (let it = event.target as Element | null; it && it !== frame; it = it.parentElement) {
    const [offset, room, overflow] = isUpAndDown
      ? [it.scrollTop, it.scrollHeight - it.clientHeight, getComputedStyle(it).overflowY]
      : [it.scrollLeft, it.scrollWidth - it.clientWidth, getComputedStyle(it).overflowX];
    if (!/auto|scroll/.test(overflow)) continue;
    // Inverted lists, such as those of chats, are flipped with `scaleY(-1)`.
    const isInverted = isUpAndDown && new DOMMatrix(getComputedStyle(it).transform).d < 0;
    if (way > 0 !== isInverted ? offset < room - 1 : offset > 0) return true;
  }
  return false;
}

/** Moves by one page for each push of the wheel, and prevents the browser from cancelling the drag of a pager. */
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
      // A push that scrolls a list to its end must not also move the pager.
      if (event.defaultPrevented || scrollsInside(event, view, isUpAndDown, along))
        return void (isSpent = true);
      event.preventDefault();
      pushed += along;
      if (isSpent || Math.abs(pushed) < PUSH) return;
      isSpent = true;
      step(pushed > 0 ? 1 : -1, Math.abs(pushed));
    };
    view.addEventListener('wheel', onWheel, { signal, passive: false });

    // A touch on a list makes the browser cancel the pointer events that drag the pager, even at the list's end.
    // `preventDefault` on the first move stops that.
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

    // The mouse would drag a picture instead of the page.
    view.addEventListener('dragstart', event => event.preventDefault(), { signal });
    return () => listeners.abort();
  }, [frame, isEnabled, isUpAndDown]);
}
