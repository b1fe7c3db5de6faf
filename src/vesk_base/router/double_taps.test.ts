import { VeskApplication } from '../vesk_application';
import { AppRoute } from './app_route';
import { doubleTaps } from './double_taps';

const stack = VeskApplication.routeObserver;
const open = () => {
  const route = new AppRoute({ name: 'page', arguments: null }, () => null);
  stack.push(route);
  return route;
};
const close = () => stack.remove(stack.top!);

let start = 0;

/** A finger that stays for 50 milliseconds; what it presses happens when it is lifted. Answers whether it may. */
function tap(time: number, { x = 100, press = () => {} } = {}) {
  const mayPress = doubleTaps.mayPress({ x, y: 100, time: start + time });
  if (mayPress) press();
  doubleTaps.lifted(start + time + 50);
  return mayPress;
}

beforeEach(() => {
  jest.useFakeTimers({ now: (start += 10_000) });
  open();
  open();
});

afterAll(() => jest.useRealTimers());

test.each([
  ['soon, where a page has opened', open, 390, 110, false],
  ['soon, where a page has closed', close, 150, 100, false],
  ['soon, where nothing has changed', () => {}, 150, 100, true],
  ['later', open, 410, 100, true],
  ['elsewhere', open, 150, 140, true],
])('a second tap that comes %s', (_, press, time, x, mayPress) => {
  tap(0, { press });
  expect(tap(time, { x })).toBe(mayPress);
});

test('taps go on being dropped until what has opened has stood for a while', () => {
  tap(0, { press: open });
  expect([150, 300, 450].map(time => tap(time))).toEqual([false, false, true]);
});

test.each([
  ['opens another page', open],
  ['uncovers it', close],
])('after a tap that %s, a page with web content is covered there for the rest of the time', (_, press) => {
  doubleTaps.guard(open());
  if (press === close) open();
  expect(doubleTaps.cover).toBeNull();
  tap(0, { press });
  expect(doubleTaps.cover).toEqual({ x: 100, y: 100 });
  jest.advanceTimersByTime(349);
  expect(doubleTaps.cover).not.toBeNull();
  jest.advanceTimersByTime(1);
  expect(doubleTaps.cover).toBeNull();
});
