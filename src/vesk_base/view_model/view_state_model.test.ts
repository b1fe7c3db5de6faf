/*
 * Checks how a model's calls report failures and what `dispose` ends. Requests go to a local
 * sandbox server whose replies `spoil` replaces, and toasts are recorded instead of shown. The
 * model's public members open up the protected `on` and `ask` to the tests.
 */
import { withSandbox } from '../../../sandbox/testing';
import { VeskBaseApi } from '../api/vesk_base_api';
import { ToastUtil } from '../utils/toast_util';
import { VeskApplication } from '../vesk_application';
import { ViewStateModel } from './view_state_model';

const sandbox = withSandbox();
const toast = jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation(() => {});
// Clears only the recorded calls; the empty implementation stays, so no real toast appears.
beforeEach(() => toast.mockClear());

class RecordApi extends VeskBaseApi {
  override get apiUrl() {
    return `${sandbox.url}/app/`;
  }
  override apiMethod() {
    return 'userLoginRecord/insert';
  }
}

class Ping {}

class Model extends ViewStateModel {
  pings = 0;
  listen = () => this.on(Ping, () => this.pings++);
  save = (quiet = false) => this.ask(new RecordApi(), {}, { quiet });
}

test.each([
  [false, [['服务器暂无响应.请耐心等待.']]],
  [true, []],
])('a failed call with `quiet` %s shows the toasts %j', async (quiet, toasts) => {
  await sandbox.spoil({ path: '/app/userLoginRecord/*', status: 503 });
  expect(await new Model().save(quiet)).toMatchObject({ success: false, cancel: false });
  expect(toast.mock.calls).toEqual(toasts);
});

// An empty or null message from the server falls back to a general text.
test.each([
  ['库存不足', '库存不足'],
  ['', '服务器异常.请稍后重试.'],
  [null, '服务器异常.请稍后重试.'],
])('a refusal with the message %j shows the toast "%s"', async (message, text) => {
  const body = JSON.stringify({ code: 500, message, data: null });
  await sandbox.spoil({ path: '/app/userLoginRecord/*', status: 200, body });
  await new Model().save();
  expect(toast.mock.calls).toEqual([[text]]);
});

test('disposing a model cancels its calls without a toast and removes its listeners', async () => {
  // The delay keeps the call running when `dispose` cancels it.
  await sandbox.spoil({ path: '/app/userLoginRecord/*', status: 503, delay: 200 });
  const model = new Model();
  model.listen();
  VeskApplication.eventBus.fire(new Ping());
  // Lets pending microtasks run, so that the first event is counted before the listener is
  // removed.
  await null;
  const running = model.save();
  model.dispose();
  VeskApplication.eventBus.fire(new Ping());
  // The second call starts on a disposed model, where `ask` cancels it at once.
  for (const reply of [await running, await model.save()])
    expect(reply).toMatchObject({ success: false, cancel: true });
  expect([model.pings, toast.mock.calls]).toEqual([1, []]);
});
