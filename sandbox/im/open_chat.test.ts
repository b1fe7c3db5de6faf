import { easyIm } from '@/channels/easy_im/easy_im';
import { MessageStatusEnum as Status } from '@/easy_im/entity/message_entity';
import { registerChannelHandler } from '@/platform/native/channel';
import { Application } from '@/vesk/app/application';
import { wireIm } from '@/vesk/app/im_wiring';
import { settings } from '@/vesk/config/settings';
import { UserViewModel } from '@/vesk/view_model/user_view_model';
import { SpUtil } from '@/vesk_base/utils/sp_util';
import { ChatEventBinding } from '@/vesk_im/pages/chat/chat_event_binding';
import { createChatViewModel } from '@/vesk_im/pages/chat/model/create_chat_view_model';
import type { SendChatViewModel } from '@/vesk_im/pages/chat/model/send_chat_view_model';
import type { ChatArg } from '@/vesk_im/pages/chat/routes';
import { CustomMessageUtil } from '@/vesk_im/utils/custom_message_util';
import { VeskIMApplication } from '@/vesk_im/vesk_im_application';

import { withSandbox } from '../testing';

jest.setTimeout(30_000);

const sandbox = withSandbox();
const LINE = { groupID: 'trv_1001_2_13', id: 11001, businessType: 2, businessId: 1001 };
const SITE = { groupID: 'trv_5001_1_6', id: 501, businessType: 1, businessId: 5001 };
const BEN = { userID: 'brask_1002' };
const closers: (() => void)[] = [];

beforeAll(async () => {
  await SpUtil.getInstance();
  registerChannelHandler('com.zentro.mcp.plugin/ZLoginPlugin', { invoke: async () => true });
  registerChannelHandler('growing_io', { invoke: () => {} });
  registerChannelHandler('easy_im', easyIm(settings.imUrl));
  wireIm();
});
beforeEach(async () => {
  await UserViewModel.instance.userLogin(await sandbox.signIn('anna'));
  Application.start();
  await until(() => VeskIMApplication.instance.conversationList);
});
afterEach(() => {
  for (const close of closers.splice(0)) close();
  return UserViewModel.instance.userLogout();
});

async function open(arg: ChatArg) {
  const model = createChatViewModel({ hasConversation: true, canSendMessage: true, ...arg });
  const binding = new ChatEventBinding(model);
  binding.initEventBusListener();
  closers.push(
    () => binding.dispose(),
    () => model.dispose(),
  );
  await model.initData();
  return model;
}

async function until(condition: () => unknown) {
  const end = Date.now() + 15_000;
  while (!condition()) {
    if (Date.now() > end) throw new Error(`Timed out while waiting for: ${condition}`);
    await new Promise(resolve => setTimeout(resolve, 20));
  }
}

const wish = (wishes: object) => sandbox.call('im', { user: 'anna', ...wishes });
/** The messages, newest first: the text of each, or the type of a card. */
const said = ({ list }: SendChatViewModel) =>
  list.map(({ messageEntity: it }) => CustomMessageUtil.read(it)?.type ?? it.note);

test('loads the customer service’s history page by page despite a failed request and a malformed message', async () => {
  await wish({ send: { from: 'staff', groupID: LINE.groupID, text: '第', times: 40 } });
  await wish({ send: { from: 'staff', groupID: LINE.groupID, data: { type: 'img_message', width: 100.5 } } });
  await until(() => VeskIMApplication.instance.customerServiceGroupList[0]?.conversation?.unreadCount === 41);
  const model = await open(LINE);
  await sandbox.spoil({ path: '/app/chatGroupMsg/getByQuery', status: 500, times: 1 });
  for (let times = 0; times < 4; times++) await model.loadOlder();
  expect(model.list.map(it => it.messageEntity.seq)).toEqual(
    Array.from({ length: 44 }, (_, index) => 44 - index),
  );
  expect(model.list.filter(it => it.messageEntity.self).map(it => it.messageEntity.note)).toEqual([
    '请问买的灯具什么时候发货？',
  ]);
  await until(() => VeskIMApplication.instance.customerServiceGroupList[0]?.conversation?.unreadCount === 0);
});

test('stores messages to the customer service on the platform until an agent has joined the group', async () => {
  const [line, other] = [await open(LINE), await open(BEN)];
  await until(() => line.customerService.isGroupButlerExist);
  await wish({ dismissGroup: LINE.groupID });
  await until(() => said(line)[0] === 'group_customer_question');
  await line.sendImTextMessage('有人吗');
  await line.sendImTextMessage('说错了');
  await line.withdrawMessage(line.list.find(it => it.messageEntity.note === '说错了')!);
  await until(() => said(line).includes('group_no_customer_available'));
  expect(other.isConversationAvaliable).toBe(true);
  expect(said(other)).toHaveLength(3);
  const again = await open({ ...LINE, hasConversation: false });
  expect(said(again)).toContain('有人吗');
  expect(said(again)).not.toContain('说错了');

  await wish({ createGroup: { groupID: LINE.groupID }, members: ['brask_1001', 'brask_1002'] });
  await until(() => again.isConversationAvaliable);
  // Simulates that the app has not been notified of the new group yet.
  again.setConversationAvaliable(false);
  await again.sendImTextMessage('在吗');
  const refused = again.list.find(it => it.messageEntity.status === Status.SendFail)!;
  await until(() => again.isConversationAvaliable);
  await again.resendMessage(refused);
  await until(() =>
    again.list.some(({ messageEntity: it }) => it.note === '在吗' && it.status === Status.SendSucc),
  );
});

test('loads the messages of a group from the platform if its conversation was deleted', async () => {
  expect(said(await open({ ...SITE, hasConversation: false }))).toEqual(said(await open(SITE)));
  expect(await sandbox.requests('getByQuery')).toHaveLength(1);
});

test('messages that a chat is opened with are sent once, after the chat has loaded its history', async () => {
  await wish({ refuse: { method: 'getHistoryMessageList', code: 9510 } });
  await sandbox.spoil({ path: '/app/chatSingle/open', status: 500 });
  const model = await open({
    ...BEN,
    c2cReplyApi: true,
    textData: '想问问',
    msgData: { type: 'single_intention_card' },
  });
  expect(model.list).toEqual([]);
  await wish({ cut: 0 });
  await until(
    () => model.list.length === 5 && model.list.every(it => it.messageEntity.status === Status.SendSucc),
  );
  expect(said(model).slice(0, 3)).toEqual(['single_intention_card', '想问问', '太好了，周日下午见。']);
  expect(await sandbox.requests('chatSingle/open')).toHaveLength(1);
});

test.each([
  ['a person', BEN],
  ['the customer service', LINE],
])('a failed message to %s can be resent after the chat has been reopened', async (_, chat) => {
  const [before] = said(await open(chat));
  await wish({ refuse: { method: 'sendMessage', code: 80001 } });
  const first = await open(chat);
  await first.sendImTextMessage('没发出去');
  const own = ({ list }: SendChatViewModel, status: Status) =>
    list.find(({ messageEntity: it }) => it.note === '没发出去' && it.status === status);
  await until(() => own(first, Status.SendFail));
  const second = await open(chat);
  await second.resendMessage(own(second, Status.SendFail)!);
  await until(() => own(second, Status.SendSucc));
  const texts = said(await open(chat));
  expect(texts.filter(it => it === '没发出去')).toHaveLength(1);
  expect(texts[texts.indexOf('没发出去') + 1]).toBe(before);
});

test('shows a live’s banner in its own chat only; after the end, a stale reply does not restore it', async () => {
  const [site, ben] = [await open(SITE), await open(BEN)];
  await sandbox.call('private_live', { host: 'designer', groupID: SITE.groupID, living: true });
  await until(() => site.currentLiveEntity?.hostName === '林屿');
  expect(ben.currentLiveEntity).toBeNull();
  const asking = site.getCurrentLive();
  site.finishCurrentLive();
  await asking;
  expect(site.currentLiveEntity).toBeNull();
});
