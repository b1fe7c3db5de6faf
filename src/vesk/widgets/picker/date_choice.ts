import { clamp } from '@/platform/clamp';

import { MyDate } from './my_date';
import type { WheelRange } from './wheel';

/** How many years ahead are on offer if the limits have no end. */
const YEARS_AHEAD = 100;

export type DatePart = 'year' | 'month' | 'day';

interface Limits {
  start: Date | null;
  end: Date | null;
}

/** The date on which a date picker's wheels stand, and the range of each wheel, which depends on those to its left. */
export class DateChoice {
  /** What the wheels have reported. After a turn of another wheel it may be out of range until the wheel has moved. */
  private readonly turned: Record<DatePart, number>;

  constructor(
    private readonly initial: Date,
    private readonly limits: Limits,
  ) {
    const date = this.limit(initial);
    this.turned = { year: date.getFullYear(), month: date.getMonth() + 1, day: date.getDate() };
  }

  get date() {
    const { year, month, day, initial } = this;
    return new Date(year, month - 1, day, initial.getHours(), initial.getMinutes());
  }

  get year() {
    return this.turned.year;
  }

  get month() {
    return clamp(this.turned.month, ...this.months);
  }

  get day() {
    return clamp(this.turned.day, ...this.days);
  }

  get years(): WheelRange {
    const { start, end } = this.limits;
    return [
      start?.getFullYear() ?? -Infinity,
      end?.getFullYear() ?? MyDate.getNow().getFullYear() + YEARS_AHEAD,
    ];
  }

  get months(): WheelRange {
    const [first, last] = [new Date(this.year, 0), new Date(this.year, 11, 31)];
    return [this.limit(first).getMonth() + 1, this.limit(last).getMonth() + 1];
  }

  get days(): WheelRange {
    const [first, last] = [new Date(this.year, this.month - 1), new Date(this.year, this.month, 0)];
    return [this.limit(first).getDate(), this.limit(last).getDate()];
  }

  turn(part: DatePart, to: number) {
    this.turned[part] = to;
  }

  private limit(date: Date) {
    const { start, end } = this.limits;
    if (start && date < start) return start;
    return end && date > end ? end : date;
  }
}
