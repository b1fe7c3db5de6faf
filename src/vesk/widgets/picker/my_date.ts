import { DateUtil } from '@/vesk_base/utils/date_util';

const DAY = 'yyyy-MM-dd';

/** Dates as forms write them, always in the phone's own zone. */
export class MyDate {
  static getNow() {
    return new Date();
  }

  /** Both ends belong to the range; an open end is null. */
  static isInRange(date: Date, start: Date | null, end: Date | null) {
    return (!start || date >= start) && (!end || date <= end);
  }

  static format(date?: Date | string | null) {
    return DateUtil.formatDate(MyDate.parse(date), { format: DAY });
  }

  /** Nothing means now, a text without "-" a time of today. A text that is no date gives none. */
  static parse(value?: Date | string | null): Date | null {
    if (value == null) return MyDate.getNow();
    if (value instanceof Date) return value;
    const text = value.includes('-') ? value : `${MyDate.format()} ${value}`;
    return DateUtil.getDateTimeByMs(DateUtil.getDateMsByTimeStr(text));
  }

  static daysInMonth(date: Date) {
    return new Date(date.getFullYear(), date.getMonth() + 1, 0).getDate();
  }
}
