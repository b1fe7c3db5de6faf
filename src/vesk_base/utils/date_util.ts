const DataFormats = { full: 'yyyy-MM-dd HH:mm:ss', m_s: 'mm:ss' } as const;

/** Fixed layouts, plain or with Chinese units. */
export enum DateFormat {
  NORMAL = 'NORMAL',
  YEAR_MONTH_DAY_HOUR_MINUTE = 'YEAR_MONTH_DAY_HOUR_MINUTE',
  YEAR_MONTH_DAY = 'YEAR_MONTH_DAY',
  YEAR_MONTH = 'YEAR_MONTH',
  MONTH_DAY = 'MONTH_DAY',
  MONTH_DAY_HOUR_MINUTE = 'MONTH_DAY_HOUR_MINUTE',
  HOUR_MINUTE_SECOND = 'HOUR_MINUTE_SECOND',
  HOUR_MINUTE = 'HOUR_MINUTE',
  ZH_DEFAULT = 'ZH_DEFAULT',
  ZH_NORMAL = 'ZH_NORMAL',
  ZH_YEAR_MONTH_DAY_HOUR_MINUTE = 'ZH_YEAR_MONTH_DAY_HOUR_MINUTE',
  ZH_YEAR_MONTH_DAY = 'ZH_YEAR_MONTH_DAY',
  ZH_YEAR_MONTH = 'ZH_YEAR_MONTH',
  ZH_MONTH_DAY = 'ZH_MONTH_DAY',
  ZH_MONTH_DAY_HOUR_MINUTE = 'ZH_MONTH_DAY_HOUR_MINUTE',
  ZH_HOUR_MINUTE_SECOND = 'ZH_HOUR_MINUTE_SECOND',
  ZH_HOUR_MINUTE = 'ZH_HOUR_MINUTE',
}

/** The part of "2012-02-27 13:27:05.000", or of its Chinese form, that a layout shows. */
const SLICES: Record<DateFormat, [start: number, end?: number]> = {
  NORMAL: [0, 19],
  YEAR_MONTH_DAY_HOUR_MINUTE: [0, 16],
  YEAR_MONTH_DAY: [0, 10],
  YEAR_MONTH: [0, 7],
  MONTH_DAY: [5, 10],
  MONTH_DAY_HOUR_MINUTE: [5, 16],
  HOUR_MINUTE_SECOND: [11, 19],
  HOUR_MINUTE: [11, 16],
  ZH_DEFAULT: [0],
  ZH_NORMAL: [0, 21],
  ZH_YEAR_MONTH_DAY_HOUR_MINUTE: [0, 18],
  ZH_YEAR_MONTH_DAY: [0, 11],
  ZH_YEAR_MONTH: [0, 8],
  ZH_MONTH_DAY: [5, 11],
  ZH_MONTH_DAY_HOUR_MINUTE: [5, 18],
  ZH_HOUR_MINUTE_SECOND: [12, 21],
  ZH_HOUR_MINUTE: [12, 18],
};

/**
 * ISO 8601 with a blank or a "T" in the middle; digits beyond milliseconds are dropped. Checks the month, since
 * `Date.parse` on phones takes a 13th month for the next January.
 */
const ISO_TIME =
  /^(\d{4}-(?:0\d|1[0-2])-\d\d)(?:[ T](\d\d:\d\d)(:\d\d)?(?:(\.\d{1,3})\d*)?(Z|[+-]\d\d:?\d\d)?)?$/;

const pad = (value: number, length = 2) => String(value).padStart(length, '0');

/** Counts calendar days, so that days of 23 or 25 hours do not matter. */
const dayNumber = (date: Date) => Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()) / 86_400_000;

/** Formats and compares dates in the phone's time zone. Numbers are milliseconds since the epoch. */
export class DateUtil {
  static getNowDateMs() {
    return Date.now();
  }

  static getNowDateStr() {
    return DateUtil.getDateStrByDateTime(new Date());
  }

  static getDateTimeByMs(milliseconds: number): Date;
  static getDateTimeByMs(milliseconds?: number | null): Date | null;
  static getDateTimeByMs(milliseconds?: number | null) {
    return milliseconds == null ? null : new Date(milliseconds);
  }

  static getDateMsByTimeStr(text: string): number | null {
    const match = ISO_TIME.exec(text);
    if (!match) return null;
    // `Date.parse` takes a date without a time as UTC, so always add one.
    const [, date, time = '00:00', seconds = ':00', fraction = '', zone = ''] = match;
    const offset = zone.replace(/(\d\d)(\d\d)$/, '$1:$2');
    const thousandths = fraction && fraction.padEnd(4, '0');
    const milliseconds = Date.parse(`${date}T${time}${seconds}${thousandths}${offset}`);
    return Number.isNaN(milliseconds) ? null : milliseconds;
  }

  static getDateStrByDateTime(dateTime: Date, options?: { format?: DateFormat }): string;
  static getDateStrByDateTime(dateTime?: Date | null, options?: { format?: DateFormat }): string | null;
  static getDateStrByDateTime(dateTime?: Date | null, { format = DateFormat.NORMAL } = {}) {
    if (!dateTime) return null;
    const text = DateUtil.formatDate(dateTime, { format: `${DataFormats.full}.` });
    return DateUtil.formatDateTime(text + pad(dateTime.getMilliseconds(), 3), format);
  }

  static getDateStrByMs(milliseconds: number, options?: { format?: DateFormat }): string;
  static getDateStrByMs(milliseconds?: number | null, options?: { format?: DateFormat }): string | null;
  static getDateStrByMs(milliseconds?: number | null, options?: { format?: DateFormat }) {
    return DateUtil.getDateStrByDateTime(DateUtil.getDateTimeByMs(milliseconds), options);
  }

  /** Cuts a layout from a text such as "2012-02-27 13:27:05.000". */
  static formatDateTime(text: string, format: DateFormat) {
    const whole = DateUtil.isZHFormat(format) ? DateUtil.convertToZHDateTimeString(text) : text;
    return whole.slice(...SLICES[format]);
  }

  static convertToZHDateTimeString(text: string) {
    const [year, month, day, hour, minute, second, millisecond] = text.split(/[-: .]/);
    return `${year}年${month}月${day}日 ${hour}时${minute}分${second}秒${millisecond}毫秒`;
  }

  static isZHFormat(format: DateFormat) {
    return format.startsWith('ZH');
  }

  /** Fills in a pattern of yyyy, MM, dd, HH, mm, ss and SSS, or shorter forms without leading zeros. */
  static formatDate(dateTime?: Date | null, { format = DataFormats.full }: { format?: string } = {}) {
    if (!dateTime) return '';
    const year = String(dateTime.getFullYear());
    const fields: [long: string, short: string, value: number][] = [
      ['MM', 'M', dateTime.getMonth() + 1],
      ['dd', 'd', dateTime.getDate()],
      ['HH', 'H', dateTime.getHours()],
      ['mm', 'm', dateTime.getMinutes()],
      ['ss', 's', dateTime.getSeconds()],
      ['SSS', 'S', dateTime.getMilliseconds()],
    ];
    return fields.reduce(
      (text, [long, short, value]) =>
        text.includes(long) ? text.replaceAll(long, pad(value)) : text.replaceAll(short, String(value)),
      format.includes('yyyy') ? format.replaceAll('yyyy', year) : format.replaceAll('yy', year.slice(-2)),
    );
  }

  static formatDateMs(milliseconds?: number | null, options?: { format?: string }) {
    return DateUtil.formatDate(DateUtil.getDateTimeByMs(milliseconds), options);
  }

  static getZHWeekDay(dateTime: Date): string;
  static getZHWeekDay(dateTime?: Date | null): string | null;
  static getZHWeekDay(dateTime?: Date | null) {
    return dateTime ? `星期${'日一二三四五六'[dateTime.getDay()]}` : null;
  }

  static isToday(milliseconds: number) {
    return milliseconds !== 0 && dayNumber(new Date(milliseconds)) === dayNumber(new Date());
  }

  static isYesterday(time: Date, now: Date) {
    return dayNumber(now) - dayNumber(time) === 1;
  }

  static yearIsEqual(time: Date, now: Date) {
    return time.getFullYear() === now.getFullYear();
  }
}
