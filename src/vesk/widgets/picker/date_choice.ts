import { clamp } from '@/platform/clamp';

import { MyDate } from './my_date';

const LAST_YEAR = 100;

interface Range {
  start: Date | null;
  end: Date | null;
}

/**
 * The state of a date picker's wheels. Months and days count from 0, years from the current one. A wheel may stop on an
 * empty row outside the range; it moves back into the range only when a wheel to its left turns.
 */
export class DateChoice {
  readonly baseYear = MyDate.getNow().getFullYear();
  year: number;
  month: number;
  day: number;

  constructor(
    private readonly current: Date,
    private readonly range: Range,
  ) {
    this.year = current.getFullYear() - this.baseYear;
    this.month = current.getMonth();
    this.day = current.getDate() - 1;
  }

  get date() {
    const { current } = this;
    return this.dateOf(this.year, this.month, this.day, current.getHours(), current.getMinutes());
  }

  turnYear(index: number) {
    this.year = index;
    this.turnMonth(clamp(this.month, ...this.months()));
  }

  turnMonth(index: number) {
    this.month = index;
    this.day = clamp(this.day, ...this.days());
  }

  turnDay(index: number) {
    this.day = index;
  }

  readonly yearLabel = (index: number) => {
    const [start, end] = this.ends(it => new Date(it.getFullYear(), 0));
    const isOffered = index <= LAST_YEAR && MyDate.isInRange(this.dateOf(index), start, end);
    return isOffered ? `${this.baseYear + index}年` : null;
  };

  readonly monthLabel = (index: number) => {
    const [start, end] = this.ends(it => new Date(it.getFullYear(), it.getMonth()));
    const isOffered = isWithin(index, 12) && MyDate.isInRange(this.dateOf(this.year, index), start, end);
    return isOffered ? `${index + 1}月` : null;
  };

  readonly dayLabel = (index: number) => {
    const [start, end] = this.ends(it => new Date(it.getFullYear(), it.getMonth(), it.getDate()));
    const isOffered =
      isWithin(index, this.daysInMonth) &&
      MyDate.isInRange(this.dateOf(this.year, this.month, index), start, end);
    return isOffered ? `${index + 1}日` : null;
  };

  private get daysInMonth() {
    return MyDate.daysInMonth(this.dateOf(this.year, this.month));
  }

  private months(): [number, number] {
    const { start, end } = this.range;
    return [this.isInYearOf(start) ? start.getMonth() : 0, this.isInYearOf(end) ? end.getMonth() : 11];
  }

  private days(): [number, number] {
    const { start, end } = this.range;
    return [
      this.isInMonthOf(start) ? start.getDate() - 1 : 0,
      this.isInMonthOf(end) ? end.getDate() - 1 : this.daysInMonth - 1,
    ];
  }

  private isInYearOf(date: Date | null): date is Date {
    return date?.getFullYear() === this.baseYear + this.year;
  }

  private isInMonthOf(date: Date | null): date is Date {
    return this.isInYearOf(date) && date.getMonth() === this.month;
  }

  private dateOf(year: number, month = 0, day = 0, hour = 0, minute = 0) {
    return new Date(this.baseYear + year, month, day + 1, hour, minute);
  }

  private ends(cut: (date: Date) => Date) {
    const { start, end } = this.range;
    return [start && cut(start), end && cut(end)] as const;
  }
}

const isWithin = (index: number, count: number) => index >= 0 && index < count;
