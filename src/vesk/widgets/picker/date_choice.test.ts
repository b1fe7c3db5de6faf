/*
 * Tests how the wheels of a date picker limit one another, and how dates are parsed and formatted.
 * The clock is faked, because open limits and incomplete dates are completed from the current
 * time.
 */
import { DateChoice } from './date_choice';
import { MyDate } from './my_date';

/**
 * Months count from 0 here, so this is 20 May 2024.
 */
const NOW = new Date(2024, 4, 20, 9, 30);

beforeEach(() => jest.useFakeTimers({ now: NOW }));
afterEach(() => jest.useRealTimers());

const choose = (current: string | Date, start?: string | Date, end?: string | Date) =>
  new DateChoice(MyDate.parse(current)!, {
    start: start ? MyDate.parse(start) : null,
    end: end ? MyDate.parse(end) : null,
  });

// The rows are built before `beforeEach` fakes the clock, so they pass `NOW` explicitly. `years`
// reads the clock only inside the test.
it.each([
  ['up to today', choose('1990-08-31', '1900-01-01', NOW), [1900, 2024], [1, 5], [1, 20], '2024-05-20'],
  ['from today on', choose('2025-01-01', NOW), [2024, 2124], [5, 12], [20, 31], '2024-05-20'],
  ['without limits', choose('2025-01-31'), [-Infinity, 2124], [1, 12], [1, 31], '2024-01-31'],
])(
  'offers dates %s, and moves the month and the day into the limits',
  (_, choice, years, months, days, day) => {
    // In the first row, August is clamped to May, the last month on offer in 2024, and then day 31
    // to 20.
    choice.turn('year', 2024);
    expect([choice.years, choice.months, choice.days]).toEqual([years, months, days]);
    expect(MyDate.format(choice.date)).toBe(day);
  },
);

it.each([
  ['2023-12-31', '2024-05-20'],
  ['2024-05-20', '2024-05-20'],
  ['2027-01-01', '2026-02-10'],
])('begins with the date %s on %s, the nearest within the limits', (current, day) => {
  expect(MyDate.format(choose(current, NOW, '2026-02-10').date)).toBe(day);
});

// `to` counts months from 1, the expected values from 0: turning to 2 gives index 1, February.
it.each([
  ['2023-03-31', 'month', 2, [2023, 1, 28]],
  ['2024-03-31', 'month', 2, [2024, 1, 29]],
  ['2024-02-29', 'year', 2023, [2023, 1, 28]],
  ['2024-03-31 10:45', 'year', 2023, [2023, 2, 31, 10, 45]],
] as const)(
  'keeps the date %s valid when the %s is turned to %s',
  (current, wheel, to, [year, month, ...rest]) => {
    const choice = choose(current);
    choice.turn(wheel, to);
    expect(choice.date).toEqual(new Date(year, month, ...rest));
  },
);

it('parses dates in the local time zone', () => {
  expect(MyDate.parse('1990-06-15')).toEqual(new Date(1990, 5, 15));
  // A time alone falls on the faked day. Null means now, while unreadable text gives null.
  expect(MyDate.parse('10:45')).toEqual(new Date(2024, 4, 20, 10, 45));
  expect(MyDate.parse(null)).toEqual(new Date(2024, 4, 20, 9, 30));
  expect(MyDate.parse('no-date')).toBeNull();
  expect(MyDate.format('1990-06-15 23:59')).toBe('1990-06-15');
});
