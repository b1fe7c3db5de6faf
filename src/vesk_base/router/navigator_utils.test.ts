/*
 * Runs the navigator against the one route stack that the app uses. Since all tests share that
 * stack, each starts by clearing it down to `/root`, and then compares the names of the open
 * routes, oldest first. `appLife.exit` is mocked, so that leaving the last page can be counted.
 */
import { appLife } from '@/platform/app/app_life';

import { VeskApplication } from '../vesk_application';
import { type AppRoute, type BackGuardCallback } from './app_route';
import { NavigatorUtils } from './navigator_utils';

const stack = VeskApplication.routeObserver;
const names = () => stack.routes.map(it => it.settings.name).join(' ');

/**
 * The guard goes to the top route, so this works only while no call is open: the page would open
 * beneath it.
 */
function open(name: string, guard?: BackGuardCallback): AppRoute {
  void NavigatorUtils.pushByName(name);
  if (guard) stack.top!.addBackGuard(guard);
  return stack.top!;
}

let exit: jest.SpyInstance;

beforeEach(() => {
  exit = jest.spyOn(appLife, 'exit').mockImplementation();
  jest.spyOn(console, 'log').mockImplementation();
  void NavigatorUtils.pushByName('/root', { clearStack: true });
});
afterEach(() => jest.restoreAllMocks());

describe('going back', () => {
  test('closes one page at a time, and exits the app on the last one', async () => {
    open('/a');
    open('/b');
    await NavigatorUtils.maybePop();
    await NavigatorUtils.maybePop();
    expect([names(), exit.mock.calls.length]).toEqual(['/root', 0]);
    await NavigatorUtils.maybePop();
    expect([names(), exit.mock.calls.length]).toEqual(['/root', 1]);
  });

  // Each guard says yes, but too late. If `maybePop` did not look at the top route again, `/b`
  // would vanish from beneath `/c` in the second case, and in the third the app would exit, since
  // only `/root` is left.
  test.each<[string, (route: AppRoute) => void, string]>([
    ['is closed', route => NavigatorUtils.removeRoute(route), '/root /a'],
    ['is covered', () => open('/c'), '/root /a /b /c'],
    [
      'is closed with all others but the first',
      () => open('/c') && NavigatorUtils.popUntil('/root' as '/'),
      '/root',
    ],
  ])('does nothing more if the route %s while its guard is pending', async (_, meanwhile, left) => {
    let answer = (_: boolean) => {};
    open('/a');
    const route = open('/b', () => new Promise(resolve => (answer = resolve)));
    // This must reach the guard before its first wait, or `answer` would still be the empty
    // function and the press would never finish.
    const pressed = NavigatorUtils.maybePop();
    meanwhile(route);
    answer(true);
    await pressed;
    expect([names(), exit.mock.calls.length]).toEqual([left, 0]);
  });

  test('several times asks a pending guard only once', async () => {
    let answer = (_: boolean) => {};
    const guard = jest.fn(() => new Promise<boolean>(resolve => (answer = resolve)));
    open('/a');
    open('/b', guard);
    const presses = [1, 2, 3].map(() => NavigatorUtils.maybePop());
    // The first press to continue closes `/b`. The others then find `/a` on top and stop.
    answer(true);
    await Promise.all(presses);
    expect([names(), guard.mock.calls.length]).toEqual(['/root /a', 1]);
  });

  test('closes the page if its guard throws', async () => {
    open('/a', () => Promise.reject(new Error('offline')));
    await NavigatorUtils.maybePop();
    expect(names()).toBe('/root');
  });

  test('asks the innermost guard first', async () => {
    const route = open('/a');
    const asked: string[] = [];
    // `push` returns the new length, 1, so the outer guard would agree and the inner one refuses.
    // The refusal ends the matter.
    route.addBackGuard(() => !!asked.push('outer'), 0);
    route.addBackGuard(() => !asked.push('inner'), 1);
    await NavigatorUtils.maybePop();
    expect([names(), asked]).toEqual(['/root /a', ['inner']]);
  });
});

test('returns to an open page that matches `popCondition` instead of opening it twice', async () => {
  // Needs no null check: names are compared first, so `/root` with its null argument never gets
  // here.
  const ofUser =
    (id: number) =>
    ({ arguments: it }: { arguments: unknown }) =>
      (it as { id: number }).id === id;
  void NavigatorUtils.pushByName('/home?from=live', { params: { id: 1 } });
  open('/b');
  await expect(NavigatorUtils.pushByName('/home?from=live', { popCondition: ofUser(1) })).resolves.toBe(true);
  expect(names()).toBe('/root /home?from=live');

  void NavigatorUtils.pushByName('/home?from=live', { params: { id: 2 }, popCondition: ofUser(2) });
  expect(names()).toBe('/root /home?from=live /home?from=live');
});

test('`replace` replaces the page beneath a ringing call, not the call', () => {
  open('/chat');
  void NavigatorUtils.pushByName('/call', { outlastsPages: true });
  void NavigatorUtils.pushByName('/other', { replace: true });
  // `belowCalls` ends with `/chat`, so `/other` takes that place.
  expect(names()).toBe('/root /other /call');
});

test('`pushResult` calls back only if the page closes with a result', async () => {
  const onResult = jest.fn();
  NavigatorUtils.pushResult('/city' as '/', onResult);
  NavigatorUtils.goBack();
  NavigatorUtils.pushResult('/city' as '/', onResult);
  NavigatorUtils.goBackWithParams('上海');
  // One turn is enough because `push` hands on the `closed` promise itself, without another async
  // step.
  await Promise.resolve();
  expect(onResult.mock.calls).toEqual([['上海']]);
});
