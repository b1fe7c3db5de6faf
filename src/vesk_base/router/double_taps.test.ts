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

/** Simulates a tap of 50 milliseconds. Calls `press` if the tap is accepted, and returns whether it is. */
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
  ['ignores a quick second tap after a page has opened', open, 390, 110, false],
  ['ignores a quick second tap after a page has closed', close, 150, 100, false],
  ['accepts a quick second tap on the same page', () => {}, 150, 100, true],
  ['accepts a later tap on a new page', open, 410, 100, true],
  ['accepts a quick tap in another place of a new page', open, 150, 140, true],
])('%s', (_, press, time, x, mayPress) => {
  tap(0, { press });
  expect(tap(time, { x })).toBe(mayPress);
});

test('ignores all further quick taps until the new page has been open for a moment', () => {
  tap(0, { press: open });
  expect([150, 300, 450].map(time => tap(time))).toEqual([false, false, true]);
});

test.each([
  ['opens a page above a web page', open],
  ['closes the page above a web page', close],
])('after a tap that %s, blocks the same place of the web page for a moment', (_, press) => {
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
