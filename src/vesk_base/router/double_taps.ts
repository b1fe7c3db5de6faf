import { ChangeNotifier } from '@/platform/emitter';
import type { Touch } from '@/platform/input/touch_filter_types';

import { VeskApplication } from '../vesk_application';
import type { AppRoute } from './app_route';

/** Milliseconds and units between two taps that are one double tap. */
const TIME = 350;
export const SLOP = 30;

const stack = VeskApplication.routeObserver;

/**
 * Tells the second half of a double tap from a tap that is meant: what the first half has opened or uncovered,
 * nobody has read yet.
 */
class DoubleTaps extends ChangeNotifier {
  /** The finger that is down, or was last, belongs to a double tap whose first half has changed the page. */
  isSecondHalf = false;
  /** Where a cover keeps the second half from a page whose own touches the app does not hear. */
  cover: { x: number; y: number } | null = null;

  private first = { x: 0, y: 0, time: -Infinity, heardAt: -Infinity, top: stack.top };
  private readonly deafRoutes = new WeakSet<AppRoute>();
  private timer?: ReturnType<typeof setTimeout>;

  constructor() {
    super();
    stack.addListener(() => this.updateCover());
  }

  /** Answers whether the touch may press something. */
  readonly mayPress = ({ x, y, time }: Touch): boolean => {
    const { first } = this;
    const isNear = time - first.time < TIME && Math.hypot(x - first.x, y - first.y) < SLOP;
    this.isSecondHalf = isNear && first.top !== stack.top;
    if (!this.isSecondHalf) this.first = { x, y, time, heardAt: Date.now(), top: stack.top };
    return !this.isSecondHalf;
  };

  readonly lifted = (time: number) => {
    if (!this.isSecondHalf) Object.assign(this.first, { time, heardAt: Date.now() });
  };

  /** For a route with web content, which takes touches before the app can refuse them. */
  guard(route: AppRoute) {
    this.deafRoutes.add(route);
    this.updateCover();
  }

  private updateCover() {
    const { x, y, heardAt, top } = this.first;
    const rest = heardAt + TIME - Date.now();
    // What opens takes a moment to cover the page below, which would open it once more.
    const isDeaf = [top, stack.top].some(it => it && this.deafRoutes.has(it));
    const isNeeded = rest > 0 && stack.top !== top && isDeaf;
    if (isNeeded === !!this.cover) return;
    clearTimeout(this.timer);
    if (isNeeded) this.timer = setTimeout(() => this.setCover(null), rest);
    this.setCover(isNeeded ? { x, y } : null);
  }

  private setCover(cover: DoubleTaps['cover']) {
    this.cover = cover;
    this.notifyListeners();
  }
}

export const doubleTaps = new DoubleTaps();
