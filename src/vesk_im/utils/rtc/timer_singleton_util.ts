import { ChangeNotifier } from '@/platform/emitter';

import { DateUtils } from '../date_utils';

/** The call's duration as a text. Separate from the call's view model, so that each second redraws only this text. */
export class CallTimeCounter extends ChangeNotifier {
  #text: string | null = null;

  get callTimeStr() {
    return this.#text;
  }

  set callTimeStr(text) {
    this.#text = text;
    this.notifyListeners();
  }
}

/**
 * The timer of the current call: the caller's countdown, or the duration of the call. Timers are suspended in the
 * background, so it measures the elapsed time, and reports all missed values afterwards.
 */
export class TimerSingletonUtil {
  static readonly instance = new TimerSingletonUtil();

  private interval = 0;
  private totalTime = 0;
  private onTimerCallback?: (value: number) => void;
  private run: { timer?: ReturnType<typeof setTimeout> } | null = null;

  get isRunning() {
    return this.run !== null;
  }

  setInterval(interval: number) {
    this.interval = interval;
  }

  setTotalTime(totalTime: number) {
    this.totalTime = totalTime;
  }

  setOnTimerCallback(callback: (value: number) => void) {
    this.onTimerCallback = callback;
  }

  /** Reports 0 at once, then the number of elapsed intervals. */
  startTimer() {
    this.start(Infinity, tick => tick);
  }

  /** Reports the remaining milliseconds, from `totalTime` to 0. */
  startCountDown() {
    const { totalTime, interval } = this;
    if (totalTime > 0) this.start(totalTime, tick => Math.max(totalTime - tick * interval, 0));
  }

  cancel() {
    clearTimeout(this.run?.timer);
    this.run = null;
  }

  seconds2HMS(seconds: number) {
    return DateUtils.seconds2HMS(seconds);
  }

  private start(length: number, valueAt: (tick: number) => number) {
    const { interval } = this;
    if (this.isRunning || interval <= 0) return;
    const run: typeof this.run = (this.run = {});
    const began = Date.now();
    let tick = 0;
    const due = () => Math.min(tick * interval, length);
    const catchUp = () => {
      while (this.run === run && began + due() <= Date.now()) {
        const isLast = due() === length;
        const value = valueAt(tick++);
        // If `length` is no multiple of `interval`, the last partial step is skipped: 2500, 1500, 0.
        const isRemainder = tick > 1 && !isLast && length - (tick - 1) * interval < interval;
        if (isLast) this.cancel();
        if (!isRemainder) this.onTimerCallback?.(value);
      }
      if (this.run === run) run.timer = setTimeout(catchUp, began + due() - Date.now());
    };
    catchUp();
  }
}
