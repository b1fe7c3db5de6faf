import { overlay } from '@/platform/view/overlay_host';

import { NavigatorUtils } from '../../router/navigator_utils';
import { VeskApplication } from '../../vesk_application';
import { PopType } from './loading_progress';
import { openLoading } from './open_loading';
import { VeskLoading } from './vesk_loading';

const stack = VeskApplication.routeObserver;
const openPage = (seeThrough = false) => NavigatorUtils.pushRoute('page', () => null, { seeThrough });

beforeEach(() => void openPage());
afterEach(() => VeskLoading.hide());

test('the layer of code without a page leaves a call alone that comes in, and is there again after it', () => {
  const removeBanner = overlay.insert(() => null);
  const banner = overlay.entries[0];
  const hide = VeskLoading.show();
  expect(overlay.entries.at(-1)).toBe(banner);
  const layers = () => overlay.entries.length - 1;
  expect([layers(), overlay.handleBack()]).toEqual([1, true]);
  const call = openPage();
  expect([layers(), overlay.handleBack()]).toEqual([0, false]);
  NavigatorUtils.removeRoute(call);
  expect(layers()).toBe(1);
  removeBanner();
  hide();
  NavigatorUtils.removeRoute(openPage());
  expect(overlay.entries).toHaveLength(0);
});

test('the layer of work that begins beneath a ringing call waits until that is over', () => {
  const call = NavigatorUtils.pushRoute('call', () => null, { outlastsPages: true });
  VeskLoading.show();
  expect([overlay.entries.length, overlay.handleBack()]).toEqual([0, false]);
  NavigatorUtils.removeRoute(call);
  expect(overlay.entries).toHaveLength(1);
});

test('work that outlasts its layer hears of that, and only then', () => {
  jest.useFakeTimers();
  const [ended, onLate] = [jest.fn(), jest.fn()];
  VeskLoading.show({ onLate: ended })();
  VeskLoading.show({ onLate });
  jest.advanceTimersByTime(29_000);
  expect([onLate.mock.calls.length, overlay.entries.length]).toEqual([0, 1]);
  jest.advanceTimersByTime(1000);
  expect([onLate.mock.calls.length, overlay.entries.length]).toEqual([1, 0]);
  expect(ended).not.toHaveBeenCalled();
  jest.useRealTimers();
});

test.each([
  { opened: 'another page', seeThrough: false, layers: 0 },
  { opened: 'a dialog', seeThrough: true, layers: 1 },
])(
  'a page that waits under $opened has $layers layers, and hears of the end',
  async ({ seeThrough, layers }) => {
    const over = stack.top!;
    const top = openPage(seeThrough);
    const loading = openLoading({ over });
    expect(stack.routes.indexOf(stack.top!) - stack.routes.indexOf(top)).toBe(layers);
    loading.close();
    expect(await loading.closed).toBe(PopType.byCode);
    expect(stack.top).toBe(top);
  },
);
