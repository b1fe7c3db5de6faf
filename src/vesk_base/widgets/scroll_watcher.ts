import { Easing, type FlatList, type ScrollView, type ScrollViewProps } from 'react-native';

import { clamp } from '@/platform/clamp';
import { ChangeNotifier, Emitter } from '@/platform/emitter';

/** Milliseconds without a move after which the scrolling counts as ended. */
const REST = 100;
const FRAME = 16;

type List = Pick<ScrollView, 'scrollTo'> | Pick<FlatList, 'scrollToOffset'>;

/**
 * Tracks the offset of a list and whether it is scrolling, and can animate it. Notifies its listeners of each move and
 * of the end. Spread `props` on the list: `<ScrollView {...watcher.props}>`.
 */
export class ScrollWatcher extends ChangeNotifier {
  offset = 0;
  isScrolling = false;
  /** Whether the user's finger is dragging the list. */
  isHeld = false;
  /** Fires when the scrolling has ended, by the user or by an animation. */
  readonly ended = new Emitter();

  private list: List | null = null;
  private viewport = 0;
  private content = 0;
  private restTimer?: ReturnType<typeof setTimeout>;
  private endAnimation: ((isWhole: boolean) => void) | null = null;
  private readonly isHorizontal: boolean;

  constructor({ horizontal = false } = {}) {
    super();
    this.isHorizontal = horizontal;
  }

  get maxOffset() {
    return Math.max(this.content - this.viewport, 0);
  }

  /** The list is being moved by `animateTo`, not by the user. */
  get isAnimating() {
    return this.endAnimation !== null;
  }

  readonly props = {
    ref: (list: List | null) => void (this.list = list),
    scrollEventThrottle: FRAME,
    onScroll: ({ nativeEvent: { contentOffset } }) => {
      this.offset = this.isHorizontal ? contentOffset.x : contentOffset.y;
      this.noteMove();
    },
    onLayout: ({ nativeEvent: { layout } }) =>
      void (this.viewport = this.isHorizontal ? layout.width : layout.height),
    onContentSizeChange: (width, height) => void (this.content = this.isHorizontal ? width : height),
    onScrollBeginDrag: () => {
      this.isHeld = true;
      this.interrupt();
    },
    onScrollEndDrag: () => {
      this.isHeld = false;
      this.noteMove();
    },
    // Browsers do not fire `onScrollBeginDrag`. These two events mean that the user scrolls.
    onTouchMove: () => this.interrupt(),
    ...({ onWheel: () => this.interrupt() } as object),
  } satisfies ScrollViewProps & { ref: unknown };

  jumpTo(offset: number) {
    this.interrupt();
    this.place(offset);
  }

  /**
   * Resolves with true at the goal, or with false if it is interrupted by the user, another call or an unmounted list.
   * A function as the goal is called for each frame, so `() => watcher.maxOffset` follows a growing list.
   */
  animateTo(goal: number | (() => number), duration: number, easing = Easing.inOut(Easing.ease)) {
    this.interrupt();
    if (!this.list) return Promise.resolve(false);
    const from = this.offset;
    const start = Date.now();
    return new Promise<boolean>(resolve => {
      // Not `requestAnimationFrame`, which pauses in a hidden window, so that the promise would never resolve.
      const timer = setInterval(() => {
        if (!this.list) return this.interrupt();
        const time = Math.min((Date.now() - start) / duration, 1) || 0;
        const to = this.reachable(typeof goal === 'number' ? goal : goal());
        this.place(time === 1 ? to : from + (to - from) * easing(time));
        if (time === 1) this.endAnimation?.(true);
      }, FRAME);
      this.endAnimation = isWhole => {
        clearInterval(timer);
        this.endAnimation = null;
        resolve(isWhole);
      };
      this.noteMove();
    });
  }

  override dispose() {
    this.interrupt();
    clearTimeout(this.restTimer);
    this.list = null;
    this.ended.clear();
    super.dispose();
  }

  private interrupt() {
    this.endAnimation?.(false);
  }

  private reachable(offset: number) {
    return clamp(offset, 0, this.content ? this.maxOffset : Infinity);
  }

  private place(offset: number) {
    const { list } = this;
    if (!list) return;
    this.offset = this.reachable(offset);
    if ('scrollToOffset' in list) list.scrollToOffset({ offset: this.offset, animated: false });
    else list.scrollTo({ [this.isHorizontal ? 'x' : 'y']: this.offset, animated: false });
  }

  private noteMove() {
    this.isScrolling = true;
    this.awaitRest();
    this.notifyListeners();
  }

  private awaitRest() {
    clearTimeout(this.restTimer);
    this.restTimer = setTimeout(() => {
      if (this.isHeld) return;
      if (this.isAnimating) return this.awaitRest();
      this.isScrolling = false;
      this.notifyListeners();
      this.ended.emit();
    }, REST);
  }
}
