import type { GestureResponderEvent } from 'react-native';

interface Place {
  pageX: number;
  pageY: number;
}

/** Where and when a finger came down. */
interface Press extends Place {
  time: number;
}

interface Options {
  maxN: number;
  onNTap(): void;
  /** Called when a series has ended after `count` presses without being complete. */
  onNTapCancel(count: number): void;
  /** Called for the second press of a series, and for each later one. */
  onNTapDown(press: Press, count: number): void;
}

/** How far a finger may move during a tap, and how far apart two taps may be. */
const TOUCH_SLOP = 18;
const TAP_SLOP = 100;
/** Milliseconds between two presses at least, and between a release and the next press at most. */
const MIN_INTERVAL = 40;
const MAX_INTERVAL = 300;

const distance = (a: Place, b: Place) => Math.hypot(a.pageX - b.pageX, a.pageY - b.pageY);

/** Recognises `maxN` quick taps in one place. Pass its `handlers` as props to the view that is to be tapped. */
export class NTapGestureRecognizer {
  private count = 0;
  private pressed: Press | null = null;
  /** The last complete tap of the current series. */
  private held: Press | null = null;
  private timer?: ReturnType<typeof setTimeout>;

  constructor(private readonly options: Options) {}

  readonly handlers = {
    onStartShouldSetResponder: () => true,
    onResponderGrant: (event: GestureResponderEvent) => this.press(event.nativeEvent),
    onResponderMove: (event: GestureResponderEvent) => this.move(event.nativeEvent),
    onResponderRelease: () => this.release(),
    // Called when a list starts to scroll and takes over the touch.
    onResponderTerminate: () => this.reject(),
  };

  private press({ pageX, pageY }: Place) {
    const press = { pageX, pageY, time: Date.now() };
    this.count++;
    if (this.held) {
      if (distance(press, this.held) > TAP_SLOP) return;
      if (press.time - this.held.time < MIN_INTERVAL) this.giveUp();
      else this.options.onNTapDown(press, this.count);
    }
    clearTimeout(this.timer);
    this.pressed = press;
  }

  private move(to: Place) {
    if (this.pressed && distance(this.pressed, to) > TOUCH_SLOP) this.reject();
  }

  private release() {
    if (!this.pressed) return;
    if (this.held && this.count === this.options.maxN) {
      this.reset();
      this.options.onNTap();
      return;
    }
    this.held = this.pressed;
    this.pressed = null;
    this.timer = setTimeout(() => this.giveUp(), MAX_INTERVAL);
  }

  private reject() {
    this.pressed = null;
    if (this.held) this.giveUp();
  }

  private giveUp() {
    const { count } = this;
    this.reset();
    if (count > 1) this.options.onNTapCancel(count);
  }

  private reset() {
    clearTimeout(this.timer);
    this.count = 0;
    this.pressed = null;
    this.held = null;
  }
}
