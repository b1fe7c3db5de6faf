import { overlay } from '@/platform/view/overlay_host';

import { NavigatorUtils } from '../../router/navigator_utils';
import { ToastUtil } from '../../utils/toast_util';
import { VeskApplication } from '../../vesk_application';
import { PopType } from './loading_progress';
import { openLoading } from './open_loading';
import { underLoading } from './under_loading';
import { VeskLoading } from './vesk_loading';

const stack = VeskApplication.routeObserver;
const openPage = (seeThrough = false) => NavigatorUtils.pushRoute('page', () => null, { seeThrough });

beforeEach(() => void openPage());
afterEach(() => VeskLoading.hide());

test('hides the overlay of `VeskLoading` while a page that opened later, such as a call, is on top', () => {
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

test('shows the overlay of `VeskLoading` only after the end of a call that is already open', () => {
  const call = NavigatorUtils.pushRoute('call', () => null, { outlastsPages: true });
  VeskLoading.show();
  expect([overlay.entries.length, overlay.handleBack()]).toEqual([0, false]);
  NavigatorUtils.removeRoute(call);
  expect(overlay.entries).toHaveLength(1);
});

test('calls `onLate` if the overlay times out, but not if it was hidden before', () => {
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
  'for a page below $opened, `openLoading` shows $layers overlays, and `closed` resolves after `close`',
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

test.each([
  ['a timeout', 1, () => jest.advanceTimersByTime(15_000)],
  ['the back button', 0, () => NavigatorUtils.goBack()],
])('after %s, `underLoading` returns null and shows %i toasts', async (_, toasts, end) => {
  jest.useFakeTimers();
  const toast = jest.spyOn(ToastUtil, 'showNegativeToast').mockReturnValue();
  const result = underLoading(new Promise(() => {}), { tellsTimeout: true });
  end();
  expect([await result, toast.mock.calls.length]).toEqual([null, toasts]);
  toast.mockRestore();
  jest.useRealTimers();
});
