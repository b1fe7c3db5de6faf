/*
 * Runs the app's own chat wiring against the sandbox and checks the unread badge, the list of
 * chats and the renewal of signatures through sign-in, log-out and failures. `beforeAll` wires the
 * app once to the real SDK and to two stubbed channels; its listeners copy events into `badge`,
 * `messages` and `orderNotices`, which the tests poll. The app's objects are singletons that all
 * tests share, so every test ends with a log-out and starts with these variables reset. `start`
 * signs a user in, and `wish` and `sandbox.spoil` cause trouble on the server's side.
 */
import { easyIm } from '@/channels/easy_im/easy_im';
import { registerChannelHandler } from '@/platform/native/channel';
import { Application } from '@/vesk/app/application';
import { wireIm } from '@/vesk/app/im_wiring';
import { Global } from '@/vesk/config/global';
import { settings } from '@/vesk/config/settings';
import { UserViewModel } from '@/vesk/view_model/user_view_model';
import { SpUtil } from '@/vesk_base/utils/sp_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { NotifyOrderStatusChangedEvent } from '@/vesk_im/event/channel_event';
import { UserSigExpiredEvent } from '@/vesk_im/event/connection_event';
import { ImRedDotChangedEvent, SyncStatus } from '@/vesk_im/event/conversation_event';
import { NewMessageEvent } from '@/vesk_im/event/message_event';
import { imContext } from '@/vesk_im/im_context';
import { AppImClient } from '@/vesk_im/utils/im/app_im_client';
import { VeskIM } from '@/vesk_im/vesk_im';
import { VeskIMApplication } from '@/vesk_im/vesk_im_application';

import { withSandbox } from '../testing';

jest.setTimeout(20_000);

const SIGN_IN_SDK = 'com.zentro.mcp.plugin/ZLoginPlugin';
const sandbox = withSandbox();
const { eventBus, routeObserver } = VeskApplication;
const app = VeskIMApplication.instance;

/** The number of unread messages on the messages tab. */
let badge: number | null = null;
const messages: (string | null)[] = [];
let orderNotices = 0;

beforeAll(async () => {
  await SpUtil.getInstance();
  registerChannelHandler(SIGN_IN_SDK, { invoke: async () => true });
  registerChannelHandler('growing_io', { invoke: () => {} });
  registerChannelHandler('easy_im', easyIm(settings.imUrl));
  wireIm();
  eventBus.on(ImRedDotChangedEvent, ({ num }) => (badge = num));
  eventBus.on(NewMessageEvent, ({ message }) => messages.push(message.note));
  eventBus.on(NotifyOrderStatusChangedEvent, () => orderNotices++);
});

beforeEach(() => {
  // Null means that no event has come yet, unlike the 0 that a log-out reports.
  badge = null;
  orderNotices = 0;
  messages.length = 0;
});
afterEach(() => UserViewModel.instance.userLogout());

async function start(user: string) {
  await UserViewModel.instance.userLogin(await sandbox.signIn(user));
  Application.start();
}

const wish = (user: string, wishes: object) => sandbox.call('im', { user, ...wishes });
const pause = (time = 300) => new Promise(resolve => setTimeout(resolve, time));
/**
 * Awaits the condition, because some tests poll an asynchronous one such as `renewals`.
 */
async function until(condition: () => unknown) {
  const end = Date.now() + 8000;
  while (!(await condition())) {
    if (Date.now() > end) throw new Error(`Timed out while waiting for: ${condition}`);
    await pause(20);
  }
}
/**
 * Counts failed requests as well, and starts from zero in each test.
 */
const renewals = async () => (await sandbox.requests('tencent/getUserSig')).length;

test('the badge counts the unread messages, and is reset by a log-out', async () => {
  await start('anna');
  // The seed data gives Anna 5 unread messages, the base for the counts in the other tests.
  await until(() => badge === 5);
  expect(app.conversationList!.map(it => it.showName)).toEqual([
    '在线客服',
    '幸福里 3-1801',
    '系统消息',
    '评论与回复',
    '获赞与收藏',
    '林屿',
    '本杰明',
    '周航',
    '许小满',
  ]);
  await wish('anna', { send: { from: 'staff', text: 'Hello' } });
  await until(() => badge === 6);
  await until(() => app.conversationList!.some(it => it.showName === '客服小唐'));
  // Reading the chat takes its one new message off the count, from 6 back to 5.
  await AppImClient.instance.messageManager.markMessageAsRead({ userID: 'brask_2001' });
  await until(() => badge === 5);

  await UserViewModel.instance.userLogout();
  expect(badge).toBe(0);
  expect(app.conversationList).toBeNull();
});

test('the badge no longer counts the unread messages of a dismissed group', async () => {
  await start('anna');
  await until(() => badge === 5);
  await wish('anna', { send: { from: 'staff', groupID: 'trv_1001_2_13', text: 'Goodbye' } });
  await until(() => badge === 6);
  await wish('anna', { dismissGroup: 'trv_1001_2_13' });
  // The group had no other unread message, so its end takes 6 back to 5.
  await until(() => badge === 5);
});

test('after a log-out during the sign-in, the next user gets no chats of the previous one', async () => {
  await start('anna');
  await UserViewModel.instance.userLogout();
  await start('ben');
  await until(() => badge === 1);
  await pause();
  expect(await AppImClient.instance.loginManager.getLoginUser()).toBe('brask_1002');
  expect(app.conversationList!.map(it => it.showName)).not.toContain('本杰明');
});

test('ignores a list of chats that arrives after the log-out', async () => {
  // The list arrives after 500 ms, but the log-out comes after about 300; the 600 ms that follow
  // cover the arrival.
  await sandbox.spoil({ path: '/app/chatgroup/v2/list', delay: 500 });
  await start('anna');
  await pause(300);
  await UserViewModel.instance.userLogout();
  await pause(600);
  expect([app.conversationList, badge]).toEqual([null, 0]);
});

test('after a failed log-out, the next user gets no chats of the previous one', async () => {
  await start('anna');
  await until(() => badge === 5);
  // Does nothing instead of logging out, so the SDK is still signed in as Anna when Ben arrives.
  const logout = jest.spyOn(AppImClient.instance.loginManager, 'logout').mockResolvedValueOnce();
  await UserViewModel.instance.userLogout();
  expect(await AppImClient.instance.loginManager.getLoginUser()).toBe('brask_1001');
  await start('ben');
  await until(() => badge === 1);
  expect(await AppImClient.instance.loginManager.getLoginUser()).toBe('brask_1002');
  logout.mockRestore();
});

test('renews an expired signature, but not a second time if the new signature is refused too', async () => {
  await start('anna');
  await until(() => badge === 5);
  await wish('anna', { expire: true });
  await until(() => imContext.userSig === Global.getLocalUserAccount()?.userSign);
  await wish('anna', { send: { from: 'staff', text: 'Still there' } });
  await until(() => messages.includes('Still there'));
  expect(await renewals()).toBe(1);

  // One refusal meets the login with the renewed signature. The other is left for the new start
  // below, which therefore needs a third renewal.
  await wish('anna', { refuse: { method: 'login', code: 6206, times: 2 } });
  await wish('anna', { expire: true });
  await pause(500);
  // Reports an expired signature again by hand; the count of 2 shows that it caused no renewal.
  eventBus.fire(new UserSigExpiredEvent());
  await pause();
  expect(await renewals()).toBe(2);

  // A new sign-in may renew the signature again.
  badge = null;
  Application.start();
  // The 5 from the seed data and the unread "Still there".
  await until(() => badge === 6);
  expect(await renewals()).toBe(3);
});

test.each([6206, 70001])('loads the chats when the stored signature has expired (error %i)', async code => {
  // Set before the start to hit the first login. The hub applies it before it looks at the
  // signature, so a valid one is refused too.
  await wish('anna', { refuse: { method: 'login', code } });
  await start('anna');
  await until(() => badge === 5);
  expect(await renewals()).toBe(1);
});

test('retries the renewal of a signature after gateway errors', async () => {
  await start('anna');
  await until(() => badge === 5);
  await sandbox.spoil({ path: '/app/tencent/getUserSig', status: 502, times: 2 });
  await wish('anna', { expire: true });
  // Two answers with 502 and the successful one make 3 requests.
  await until(async () => (await renewals()) === 3);
  await wish('anna', { send: { from: 'staff', text: 'Still there' } });
  await until(() => messages.includes('Still there'));
});

test.each([
  ['the user', { code: 70114, times: 1 }],
  ['the renewed signature too', { code: 6206, times: 2 }],
])('reports that the chats cannot be loaded when the chat service refuses %s', async (_, refusal) => {
  // With `times` 2, both the stored signature and the renewed one are refused, so no login is left
  // to succeed.
  await wish('anna', { refuse: { method: 'login', ...refusal } });
  await start('anna');
  await until(() => app.syncStatus === SyncStatus.failed);
});

test('loads the chats on the return to the foreground if that failed at the start', async () => {
  await sandbox.spoil({ path: '/app/chatgroup/v2/list', status: 502, times: 1 });
  await start('anna');
  await until(() => app.syncStatus === SyncStatus.failed);
  await UserViewModel.instance.chats!.resume();
  await until(() => badge === 5);
});

test('does not sign in again if the user logs out while the signature is being renewed', async () => {
  await start('anna');
  await until(() => badge === 5);
  await sandbox.spoil({ path: '/app/tencent/getUserSig', delay: 300 });
  await wish('anna', { expire: true });
  // The renewal is answered after 300 ms, so the log-out falls into the wait; the next pause
  // outlasts the answer.
  await pause(100);
  await UserViewModel.instance.userLogout();
  await pause(500);
  expect(await renewals()).toBe(1);
  expect(await AppImClient.instance.loginManager.getLoginUser()).toBeNull();
});

test('does not sign in to the chat service again during a slow log-out', async () => {
  await start('anna');
  await until(() => badge === 5);
  let finish: ((value: boolean) => void) | undefined;
  // The log-out hangs in this call until the test calls `finish`, which gives the lines below time
  // to act in the middle of it.
  registerChannelHandler(SIGN_IN_SDK, { invoke: () => new Promise(resolve => (finish = resolve)) });
  const loggedOut = UserViewModel.instance.userLogout();
  await until(() => finish);

  // While the log-out runs, none of the next three calls may lead to a login.
  UserViewModel.instance.updateUserLoginStatus(!Global.isLoginUserAccount());
  Application.start();
  await UserViewModel.instance.chats!.resume();
  await pause();
  finish!(true);
  await loggedOut;
  // Restored before the log-out in `afterEach`, which would otherwise hang as well.
  registerChannelHandler(SIGN_IN_SDK, { invoke: async () => true });
  expect(await AppImClient.instance.loginManager.getLoginUser()).toBeNull();
});

test('malformed messages do not stop the app from receiving later messages', async () => {
  await start('anna');
  await until(() => badge === 5);
  // Text that is not JSON, JSON of the wrong shape, types named after built-in object properties,
  // and parameters that are missing or of the wrong kind.
  const hostile = [
    '{',
    'null',
    '[]',
    '"text"',
    { type: null },
    { type: 'constructor', params: {} },
    { type: '__proto__', params: [] },
    { type: 'single_room_call_action' },
    { type: 'single_room_call_action', params: { action: '1', roomId: {} } },
    { type: 'sys_customer_advisory_line_up', params: { queueSize: 'many' } },
    { type: 'sys_order_create', params: {} },
  ];
  for (const data of hostile) await wish('anna', { send: { from: 'ben', data } });
  // The same notice as the last one above, but from the administrator; Ben's must not count as an
  // order notice.
  await wish('anna', { send: { from: 'administrator', data: { type: 'sys_order_create', params: {} } } });
  await wish('anna', { send: { from: 'ben', text: 'The end' } });
  await until(() => messages.includes('The end'));
  // The 11 malformed messages still arrive, plus the administrator's and "The end", 13 in all.
  expect(messages).toHaveLength(hostile.length + 2);
  await pause(50);
  expect(orderNotices).toBe(1);
});

test('notifications about a finished service update its row in the list of chats; its chat still opens', async () => {
  await start('anna');
  await until(() => badge === 5);
  // The test keeps this one object, so the notifications must change the row itself; a replacement
  // in the list would go unnoticed.
  const row = app.serviceGroupList[0]!;
  expect([row.canSendMessage, row.serveStatus]).toEqual([true, 1]);
  const groupID = row.imGroupId;
  for (const type of ['group_close_serve_chat_group', 'group_serve_record_finish_serve'])
    await wish('anna', { send: { from: 'administrator', groupID, data: { type, params: {} } } });
  await until(() => row.serveStatus === 2);
  expect(row.canSendMessage).toBe(false);

  await VeskIM.instance.enterServiceGroupConversation(groupID);
  await until(() => routeObserver.top?.settings.name === '/im/chat');
  expect(routeObserver.top!.settings.arguments).toMatchObject({ groupID, showName: '幸福里 3-1801' });
});
