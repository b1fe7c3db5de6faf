import { ChangeNotifier } from '@/platform/emitter';

import { DateUtils } from '../date_utils';

/** The text of the call's clock; apart from the call, so that each second draws nothing else. */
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
 * The one timer of calls: the caller's wait or the clock. It goes by the time that has passed, since timers rest
 * in the background, and then reports each value that it has missed.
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

  /** Reports 0 at once, then the whole periods. */
  startTimer() {
    this.start(Infinity, tick => tick);
  }

  /** Reports the milliseconds that are left, from all to 0. */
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
        // A remainder shorter than a period is waited for in silence.
        const isRemainder = tick > 1 && !isLast && length - (tick - 1) * interval < interval;
        if (isLast) this.cancel();
        if (!isRemainder) this.onTimerCallback?.(value);
      }
      if (this.run === run) run.timer = setTimeout(catchUp, began + due() - Date.now());
    };
    catchUp();
  }
}
