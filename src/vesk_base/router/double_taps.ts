import { ChangeNotifier } from '@/platform/emitter';
import type { Touch } from '@/platform/input/touch_filter_types';

import { VeskApplication } from '../vesk_application';
import type { AppRoute } from './app_route';

/** Milliseconds and points within which two taps count as a double tap. */
const TIME = 350;
export const SLOP = 30;

const stack = VeskApplication.routeObserver;

/**
 * Finds unintended taps: if the first tap of a double tap has opened or closed a page, the second one would press
 * something on a page that the user has not seen yet.
 */
class DoubleTaps extends ChangeNotifier {
  /** True during the second tap of a double tap whose first tap has opened or closed a page. */
  isSecondHalf = false;
  /**
   * The place of an invisible view that blocks the second tap on a web page, whose touches JavaScript cannot refuse.
   */
  cover: { x: number; y: number } | null = null;

  private first = { x: 0, y: 0, time: -Infinity, heardAt: -Infinity, top: stack.top };
  private readonly webRoutes = new WeakSet<AppRoute>();
  private timer?: ReturnType<typeof setTimeout>;

  constructor() {
    super();
    stack.addListener(() => this.updateCover());
  }

  /** Returns whether the touch may press something. */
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

  /** Registers a route with web content, which receives touches before the app can refuse them. */
  guard(route: AppRoute) {
    this.webRoutes.add(route);
    this.updateCover();
  }

  private updateCover() {
    const { x, y, heardAt, top } = this.first;
    const rest = heardAt + TIME - Date.now();
    // Check both the new top page and the old one. The old one stays visible for a moment, and a second tap on it would
    // open the new page twice.
    const isWebPage = [top, stack.top].some(it => it && this.webRoutes.has(it));
    const isNeeded = rest > 0 && stack.top !== top && isWebPage;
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
