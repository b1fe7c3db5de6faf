import { DateUtil } from '@/vesk_base/utils/date_util';

const DAY = 'yyyy-MM-dd';

/** Dates in the format of the forms, always in the phone's time zone. */
export class MyDate {
  static getNow() {
    return new Date();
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
}
