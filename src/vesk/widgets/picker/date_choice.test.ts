import { DateChoice } from './date_choice';
import { MyDate } from './my_date';

beforeEach(() => jest.useFakeTimers({ now: new Date(2024, 4, 20, 9, 30) }));
afterEach(() => jest.useRealTimers());

const labels = (labelOf: (index: number) => string | null, from: number, to: number) =>
  Array.from({ length: to - from + 1 }, (_, at) => labelOf(from + at))
    .filter(Boolean)
    .join(' ');

const choose = (current: Date | string, start?: string | Date, end?: string | Date) =>
  new DateChoice(MyDate.parse(current)!, {
    start: start ? MyDate.parse(start) : null,
    end: end ? MyDate.parse(end) : null,
  });

describe('dates up to today', () => {
  const open = (current: string) => choose(current, '1900-01-01', new Date());

  it('offers only dates up to today, and moves a later month and day back when the user turns to this year', () => {
    const choice = open('1990-08-31');
    expect(choice.yearLabel(1899 - 2024)).toBeNull();
    expect(choice.yearLabel(1900 - 2024)).toBe('1900年');
    expect(labels(choice.yearLabel, -1, 5)).toBe('2023年 2024年');

    choice.turnYear(0);
    expect([choice.month, choice.day]).toEqual([4, 19]);
    expect(labels(choice.monthLabel, -2, 14)).toBe('1月 2月 3月 4月 5月');
    expect(labels(choice.dayLabel, 17, 40)).toBe('18日 19日 20日');
  });

  it('keeps the hour and the minute of the initial date', () => {
    expect(open('1990-06-15').date).toEqual(new Date(1990, 5, 15, 0, 0));
    expect(open('1990-06-15 10:45').date).toEqual(new Date(1990, 5, 15, 10, 45));
  });
});

it('offers dates from today on, and moves an earlier month and day forward when the user turns to this year', () => {
  const choice = choose('2025-01-01', new Date());
  expect(choice.yearLabel(100)).toBe('2124年');
  expect(choice.yearLabel(101)).toBeNull();
  choice.turnYear(0);
  expect([choice.month, choice.day]).toEqual([4, 19]);
  expect(labels(choice.monthLabel, 0, 11)).toBe('5月 6月 7月 8月 9月 10月 11月 12月');
});

it.each([
  ['2023-03-31', 'a shorter month', (it: DateChoice) => it.turnMonth(1), [2023, 1, 28]],
  ['2024-03-31', 'February of a leap year', (it: DateChoice) => it.turnMonth(1), [2024, 1, 29]],
  ['2024-02-29', 'a year without the 29th', (it: DateChoice) => it.turnYear(-1), [2023, 1, 28]],
  ['2024-03-31', 'another year', (it: DateChoice) => it.turnYear(-1), [2023, 2, 31]],
  ['2024-04-30', 'the empty slot after the 30th', (it: DateChoice) => it.turnDay(30), [2024, 4, 1]],
] as const)('keeps the date valid when turned from %s to %s', (current, _name, turn, [year, month, day]) => {
  const choice = choose(current);
  turn(choice);
  expect(choice.date).toEqual(new Date(year, month, day));
});

it('parses dates in the local time zone', () => {
  expect(MyDate.parse('1990-06-15')).toEqual(new Date(1990, 5, 15));
  expect(MyDate.parse('10:45')).toEqual(new Date(2024, 4, 20, 10, 45));
  expect(MyDate.parse(null)).toEqual(new Date(2024, 4, 20, 9, 30));
  expect(MyDate.parse('no-date')).toBeNull();
  expect(MyDate.format('1990-06-15 23:59')).toBe('1990-06-15');
});
