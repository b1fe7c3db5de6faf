import { DateUtil } from '@/vesk_base/utils/date_util';

const DAY = 'yyyy-MM-dd';

/** Dates in the format of the forms, always in the phone's time zone. */
export class MyDate {
  static getNow() {
    return new Date();
  }

  /** Inclusive at both ends; null means no limit. */
  static isInRange(date: Date, start: Date | null, end: Date | null) {
    return (!start || date >= start) && (!end || date <= end);
  }

  static format(date?: Date | string | null) {
    return DateUtil.formatDate(MyDate.parse(date), { format: DAY });
  }

  /** Null or undefined means now, and a text without "-" a time today. Returns null for an invalid text. */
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
