import { DateFormat, DateUtil } from '@/vesk_base/utils/date_util';

const DAY = 86_400_000;
const RECENT_DAYS = ['今天', '昨天', '前天'];

/** The heading of a day in the album. */
export function dayLabel(dateText: string, now = Date.now()): string {
  if (!dateText) return '未知';
  const recent = RECENT_DAYS.find((_, age) =>
    dateText.includes(DateUtil.getDateStrByMs(now - age * DAY, { format: DateFormat.YEAR_MONTH_DAY })),
  );
  if (recent) return recent;
  const time = DateUtil.getDateMsByTimeStr(dateText);
  return time === null ? dateText : `${dateText} ${DateUtil.getZHWeekDay(new Date(time))}`;
}
