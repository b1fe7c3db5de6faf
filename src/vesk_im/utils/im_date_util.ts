import { DateUtil } from '@/vesk_base/utils/date_util';

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

/** Messages that follow each other within this time share one label. */
const LABEL_SECONDS = 300;

export class ImDateUtil {
  /** The label above a message, or null soon after the previous message. Both times are in seconds. */
  static getImShowDateTime(time: number, previous: number | null = null): string | null {
    if (previous !== null && Math.abs(time - previous) < LABEL_SECONDS) return null;
    const date = new Date(time * 1000);
    const now = new Date();
    const show = (format: string) => DateUtil.formatDate(date, { format });
    if (DateUtil.isToday(time * 1000)) return show('HH:mm');
    if (DateUtil.isYesterday(date, now)) return `昨天 ${show('HH:mm')}`;
    return show(DateUtil.yearIsEqual(date, now) ? 'MM-dd HH:mm' : 'yyyy-MM-dd HH:mm');
  }

  /** The date of a comment, relative if it is recent. `time` is in milliseconds. */
  static getCommentShowDateTime(time: number | null): string {
    if (time === null) return '';
    const now = new Date();
    const age = now.getTime() - time;
    if (age < MINUTE) return '刚刚';
    if (age < HOUR) return `${Math.floor(age / MINUTE)}分钟前`;
    if (age < DAY) return `${Math.floor(age / HOUR)}小时前`;
    if (age < 30 * DAY) return `${Math.floor(age / DAY)}天前`;
    const date = new Date(time);
    const format = DateUtil.yearIsEqual(date, now) ? 'M月d日' : 'yyyy年M月d日';
    return DateUtil.formatDate(date, { format });
  }
}
