/*
 * Checks how `DateUtil` formats, parses and compares dates. Inputs without an offset are built in
 * local time, so the expected texts hold in other time zones too; rows with an offset compare
 * instants.
 */
import { DateFormat, DateUtil } from './date_util';

/**
 * Takes months from 1 to 12, while `Date` counts them from 0. The cast lets a list of varying
 * length through.
 */
const at = (...[year, month, ...rest]: [number, number, number, number?, number?, number?, number?]) =>
  new (Date as unknown as new (...parts: (number | undefined)[]) => Date)(year, month - 1, ...rest);

const time = at(2012, 2, 27, 13, 27, 5, 7);

// `HOUR_MINUTE` cuts characters 11 to 15 out of '2012-02-27 13:27:05.007'; in the Chinese form the
// same part is at 12 to 17.
test.each([
  [DateFormat.NORMAL, '2012-02-27 13:27:05'],
  [DateFormat.YEAR_MONTH_DAY_HOUR_MINUTE, '2012-02-27 13:27'],
  [DateFormat.YEAR_MONTH_DAY, '2012-02-27'],
  [DateFormat.YEAR_MONTH, '2012-02'],
  [DateFormat.MONTH_DAY, '02-27'],
  [DateFormat.MONTH_DAY_HOUR_MINUTE, '02-27 13:27'],
  [DateFormat.HOUR_MINUTE_SECOND, '13:27:05'],
  [DateFormat.HOUR_MINUTE, '13:27'],
  [DateFormat.ZH_DEFAULT, '2012年02月27日 13时27分05秒007毫秒'],
  [DateFormat.ZH_NORMAL, '2012年02月27日 13时27分05秒'],
  [DateFormat.ZH_YEAR_MONTH_DAY_HOUR_MINUTE, '2012年02月27日 13时27分'],
  [DateFormat.ZH_YEAR_MONTH_DAY, '2012年02月27日'],
  [DateFormat.ZH_YEAR_MONTH, '2012年02月'],
  [DateFormat.ZH_MONTH_DAY, '02月27日'],
  [DateFormat.ZH_MONTH_DAY_HOUR_MINUTE, '02月27日 13时27分'],
  [DateFormat.ZH_HOUR_MINUTE_SECOND, '13时27分05秒'],
  [DateFormat.ZH_HOUR_MINUTE, '13时27分'],
])('formats a date with the layout %s as %s', (format, text) => {
  expect(DateUtil.getDateStrByMs(time.getTime(), { format })).toBe(text);
});

test.each([
  [undefined, '2012-02-27 09:05:03'],
  ['yyyy/MM/dd HH:mm', '2012/02/27 09:05'],
  ['yy.M.d H:m:s', '12.2.27 9:5:3'],
  ['mm:ss.SSS', '05:03.07'],
])('formats a date with the pattern %s as %s', (format, text) => {
  expect(DateUtil.formatDate(at(2012, 2, 27, 9, 5, 3, 7), { format })).toBe(text);
});

// Digits after .007 are dropped, and +0800 means eight hours less in UTC: 13:27 becomes 05:27. A
// 13th month fails the pattern before `Date.parse` runs.
test.each([
  ['2012-02-27', at(2012, 2, 27)],
  ['2012-02-27 13:27:00', at(2012, 2, 27, 13, 27)],
  ['2012-02-27T13:27:05.007123', time],
  ['2012-02-27T13:27:05Z', new Date('2012-02-27T13:27:05Z')],
  ['2012-02-27T13:27:05.000+0800', new Date('2012-02-27T05:27:05Z')],
  ['2012-13-27', null],
  ['明天', null],
  ['', null],
])('parses "%s" as %s', (text, date) => {
  expect(DateUtil.getDateMsByTimeStr(text)).toBe(date?.getTime() ?? null);
});

// Calendar days count, not hours: two minutes across midnight are enough, while 28 February and 1
// March are two days apart in the leap year 2024.
test.each([
  [at(2023, 12, 31, 23, 59), at(2024, 1, 1, 0, 1), true],
  [at(2023, 12, 30), at(2024, 1, 1), false],
  [at(2024, 2, 28), at(2024, 3, 1), false],
  [at(2024, 2, 29), at(2024, 3, 1), true],
  [at(2024, 3, 1), at(2024, 3, 1, 23), false],
])('%s, seen from %s, is yesterday: %s', (day, now, expected) => {
  expect(DateUtil.isYesterday(day, now)).toBe(expected);
});

// 3 March 2024 is a Sunday, index 0 of the weekday characters. `isToday` rejects 0 before it
// compares days.
test('finds the weekday of a date, and whether it is today', () => {
  expect([at(2024, 3, 3), at(2024, 3, 4)].map(it => DateUtil.getZHWeekDay(it))).toEqual(['星期日', '星期一']);
  expect([0, Date.now(), Date.now() - 86_400_000 * 2].map(DateUtil.isToday)).toEqual([false, true, false]);
});

test('formats null as an empty text or null', () => {
  expect([DateUtil.formatDateMs(null), DateUtil.getDateStrByMs(null)]).toEqual(['', null]);
});
