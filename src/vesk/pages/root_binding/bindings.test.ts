/*
 * Fires events and checks what the bindings do in response, with spies in place of chats, toasts
 * and overlays and a sandbox in place of the server. The chat and comment bindings are started
 * once and listen on the shared event bus during all the tests; the invitation and report bindings
 * are created by the tests that need them. Each test begins with anna signed in, and its spies are
 * removed afterwards.
 */
import { Emitter } from '@/platform/emitter';
import { registerChannelHandler } from '@/platform/native/channel';
import { overlay } from '@/platform/view/overlay_host';
import { SpUtil } from '@/vesk_base/utils/sp_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { VeskEventTracker } from '@/vesk_gio/vesk_event_tracker';
import { VeskIM } from '@/vesk_im/vesk_im';
import {
  FreshCommentCountEvent,
  GroupChatEvent,
  PushMessageEvent,
  SingleChatEvent,
} from '@/vesk_webview/event/web_events';

import { withSandbox } from '../../../../sandbox/testing';
import { CommentListApi } from '../../api/comments/comment_apis';
import { SignIn } from '../../app/sign_in';
import { Global } from '../../config/global';
import {
  DeleteCommentEventBus,
  DeleteCommentSuccessEvent,
  SendCommentEventBus,
  SendCommentSuccessEvent,
} from '../../event/comments/comment_events';
import { TokenExpiredEvent } from '../../event/login/token_expired_event';
import { UserViewModel } from '../../view_model/user_view_model';
import { ChatBinding } from './chat_binding';
import { CommentBinding } from './comment_binding';
import { InvitationBinding } from './invitation_binding';
import { ReportBinding } from './report_binding';

const sandbox = withSandbox();
const { eventBus } = VeskApplication;
const bindings = [new ChatBinding(), new CommentBinding()];

beforeAll(async () => {
  await SpUtil.getInstance();
  // Takes the place of the native side of this channel and answers each call with null.
  registerChannelHandler('growing_io', { invoke: () => null });
  for (const binding of bindings) binding.start();
});
afterAll(() => bindings.forEach(it => it.dispose()));
// Signs in again before each test, because the first one ends with the account removed.
beforeEach(async () => void (await Global.saveUserAccount(await sandbox.signIn('anna'))));
afterEach(() => jest.restoreAllMocks());

/**
 * Fires an event, then gives way for one microtask, so that handlers' work queued there can run
 * before the assertions.
 */
async function fire(event: object) {
  eventBus.fire(event);
  await Promise.resolve();
}

test('several quick taps open one chat, and a visitor gets the login page', async () => {
  // A fixed clock makes the gaps between requests exact. The first request opens its chat whatever
  // the time, since `lastRequest` starts at -Infinity.
  const time = jest.spyOn(Date, 'now').mockReturnValue(1e12);
  const chats = VeskIM.instance;
  const enterC2C = jest.spyOn(chats, 'enterC2CConversation').mockResolvedValue();
  const enterGroup = jest.spyOn(chats, 'enterServiceGroupConversation').mockResolvedValue();
  const enterService = jest.spyOn(chats, 'enterCustomerServiceConversation').mockResolvedValue();

  await fire(new SingleChatEvent('2', '林屿', true, '你好'));
  // The gaps to the previous request are 500, 900 and 1000 ms. None is more than 1000, so all
  // three are ignored; the ignored ones also move `lastRequest` forward, or the one at 1400 would
  // already open a chat.
  for (const later of [500, 1400, 2400]) {
    time.mockReturnValue(1e12 + later);
    await fire(new GroupChatEvent('7'));
  }
  expect(enterC2C).toHaveBeenCalledWith('2', '林屿', {
    c2cReplyApi: true,
    textData: '你好',
    isNameClaimed: true,
  });
  expect(enterGroup).not.toHaveBeenCalled();

  // 3401 - 2400 = 1001 ms, just past the window, so this request gets through.
  time.mockReturnValue(1e12 + 3401);
  await fire(new PushMessageEvent('', '', 0, ''));
  expect(enterService).toHaveBeenCalledWith({});

  const signIn = jest.spyOn(SignIn, 'run').mockResolvedValue();
  await Global.saveUserAccount(null);
  // 9000 is far outside the window, so it is the missing account, not the timing, that keeps the
  // group chat closed.
  time.mockReturnValue(1e12 + 9000);
  await fire(new GroupChatEvent('7'));
  expect(enterGroup).not.toHaveBeenCalled();
  expect(signIn).toHaveBeenCalled();
});

test('reports a question about a product to analytics only if the web page sends an `originType`', async () => {
  jest.spyOn(VeskIM.instance, 'enterCustomerServiceConversation').mockResolvedValue();
  const track = jest.spyOn(VeskEventTracker, 'trackCustomEvent');
  await fire(new PushMessageEvent('', '', 41, '餐椅'));
  await fire(new PushMessageEvent('', 'live', 31, '餐桌'));
  // Comparing the whole list of calls also proves that the first event was not tracked. The number
  // 31 arrives as the string '31'.
  expect(track.mock.calls).toEqual([
    ['liveConsultClick', expect.objectContaining({ goodsId_var: '31', productName_var: '餐桌' })],
  ]);
});

test('posts and deletes comments, reports their new number to other pages, and shows an error after a refusal', async () => {
  // Resolves with the next event of a class. The listener stays on the bus, but a promise settles
  // only once, so later events do not change the result.
  const next = <E extends object>(type: new (...args: never[]) => E) =>
    new Promise<E>(resolve => eventBus.on(type, resolve));
  // Both listeners are added before the comment is sent, so neither event can be missed.
  const sent = next(SendCommentSuccessEvent);
  const counted = next(FreshCommentCountEvent);
  eventBus.fire(new SendCommentEventBus(7004, '很漂亮'));
  expect(await sent).toMatchObject({ caseId: 7004, id: null, commentCount: 1 });
  expect(await counted).toMatchObject({ caseId: 7004, commentCount: 1, isLike: null });

  // The mock hands the toast's text to `resolve`, so awaiting the promise waits for the refusal
  // and yields its message.
  const refusal = new Promise(resolve => {
    jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation(resolve);
  });
  eventBus.fire(new DeleteCommentEventBus(77, 7004));
  expect(await refusal).toBe('评论不存在');

  const deleted = next(DeleteCommentSuccessEvent);
  // Fetches the comment posted above to learn its id, as the event that reported it has `id:
  // null`. Deleting it brings the count from 1 back to 0.
  const { result } = await new CommentListApi().start({ caseId: 7004, rows: 1, noPager: false, lastId: 0 });
  eventBus.fire(new DeleteCommentEventBus(result![0]!.id!, 7004));
  expect(await deleted).toMatchObject({ caseId: 7004, commentCount: 0 });
});

test('tells the private live room that the user enters it from an invitation', async () => {
  const show = jest.spyOn(overlay, 'insert').mockReturnValue(() => {});
  const enter = jest.spyOn(VeskIM.instance, 'enterPrivateLive').mockResolvedValue();
  await sandbox.call('invite', { user: 'anna', live: 'staff' });
  // `query` is called without `start`, so this binding has no listeners to dispose.
  await new InvitationBinding(() => true).query();
  // The overlay receives a function that builds the banner. Calling it gives the React element,
  // whose `onAnswer` can be run without rendering anything.
  const buildBanner = show.mock.lastCall![0] as () => { props: { onAnswer(): void } };
  buildBanner().props.onAnswer();
  expect(enter).toHaveBeenCalledWith(expect.objectContaining({ fromDialog: '1' }));
});

test('hides an invitation while a dialog covers the tabs, such as that of a forced update', async () => {
  const remove = jest.fn();
  const show = jest.spyOn(overlay, 'insert').mockReturnValue(remove);
  await sandbox.call('invite', { user: 'anna', live: 'staff' });
  let isRootOnTop = true;
  const binding = new InvitationBinding(() => isRootOnTop);
  binding.start();
  await binding.query();
  // Numbers of banners inserted and removed so far; a banner is showing while the first is one
  // higher than the second.
  const calls = () => [show.mock.calls.length, remove.mock.calls.length];
  expect(calls()).toEqual([1, 0]);
  for (const [isOnTop, expected] of [
    [false, [1, 1]],
    [true, [2, 1]],
  ] as const) {
    // The binding asks through its callback, so changing the variable has no effect until the
    // route observer notifies its listeners. Covering the tabs removes the banner, and uncovering
    // them inserts a second one.
    isRootOnTop = isOnTop;
    VeskApplication.routeObserver.notifyListeners();
    expect(calls()).toEqual(expected);
  }
  // A single refused request does not end the session, so the invitation stays.
  await fire(new TokenExpiredEvent());
  expect(calls()).toEqual([2, 1]);
  UserViewModel.instance.updateUserLoginStatus(true);
  expect(calls()).toEqual([2, 2]);
  // The view model is a shared instance, so the flag must not stay true for the next test.
  UserViewModel.instance.updateUserLoginStatus(false);
  binding.dispose();
});

test('reports native errors to the log server and the crash reporter', async () => {
  const events = new Emitter<unknown>();
  const report = jest.fn();
  registerChannelHandler('com.terravo.uploader', { invoke: () => null, events });
  registerChannelHandler('crash_reporter', { invoke: report });
  const binding = new ReportBinding();
  binding.start();
  events.emit('java.lang.NullPointerException');
  binding.dispose();
  // Sent after `dispose`, so it must not appear in either list of reports below.
  events.emit('too late');

  const reports = async () => (await sandbox.requests('common/open/log')).map(it => it.body);
  // The test has no promise for the upload to await, so it asks the sandbox until a request has
  // arrived.
  while (!(await reports()).length);
  // `toMatchObject` also compares the lengths of arrays, so exactly one request must have been
  // logged.
  expect(await reports()).toMatchObject([{ dumpLog: expect.stringContaining('NullPointerException') }]);
  expect(report.mock.calls).toEqual([
    ['report', { message: '原生端异常', stack: 'java.lang.NullPointerException' }],
  ]);
});
