import type { AppRoute } from '../../router/app_route';
import { NavigatorUtils } from '../../router/navigator_utils';
import { VeskApplication } from '../../vesk_application';

import { Saving } from './saving';

const stack = VeskApplication.routeObserver;
const openPage = () => NavigatorUtils.pushRoute('page', () => null, {});
const replyAfter = (time: number) =>
  jest.fn(() => new Promise(resolve => setTimeout(resolve, time, 'saved')));

let route: AppRoute;
let saving: Saving;

beforeEach(() => {
  jest.useFakeTimers();
  openPage();
  route = openPage();
  saving = new Saving({ route });
});
afterEach(() => jest.useRealTimers());

test('continues saving after the back button has hidden the overlay, and ignores another press', async () => {
  const request = replyAfter(5000);
  const first = saving.run(request);
  expect(stack.top).not.toBe(route);
  NavigatorUtils.goBack();
  await jest.advanceTimersByTimeAsync(1000);
  expect(await saving.run(request)).toBeNull();
  await jest.advanceTimersByTimeAsync(4000);
  expect(await first).toBe('saved');
  expect(request).toHaveBeenCalledTimes(1);
  expect(stack.top).toBe(route);
});

test.each([
  { time: 14_000, waitsOn: false, outcome: 'saved' },
  { time: 16_000, waitsOn: false, outcome: null },
  { time: 16_000, waitsOn: true, outcome: 'saved' },
])('returns $outcome for a reply after $time ms (waitsOn: $waitsOn)', async ({ time, waitsOn, outcome }) => {
  const run = saving.run(replyAfter(time), { waitsOn });
  await jest.advanceTimersByTimeAsync(time);
  expect(await run).toBe(outcome);
  expect(stack.top).toBe(route);
});

test('returns the result if the app was suspended in the background for longer than the timeout', async () => {
  const run = saving.run(replyAfter(16_000));
  // After the suspension all timers fire at once, and the reply arrives after them.
  jest.setSystemTime(Date.now() + 60_000);
  await jest.advanceTimersByTimeAsync(16_000);
  expect(await run).toBe('saved');
});

test.each([
  ['covered', openPage],
  ['closed', () => NavigatorUtils.removeRoute(route)],
])('ignores a tap on a %s page', async (_, leave) => {
  const request = replyAfter(0);
  leave();
  expect(await saving.run(request)).toBeNull();
  expect(request).not.toHaveBeenCalled();
});
