import { MessageEntity, MessageStatusEnum } from '@/easy_im/entity/message_entity';
import { CustomMessageNode, TextMessageNode } from '@/easy_im/entity/message_node';
import { ImClient } from '@/easy_im/im_client';
import { Emitter } from '@/platform/emitter';
import { registerChannelHandler } from '@/platform/native/channel';
import { SpUtil } from '@/vesk_base/utils/sp_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskEventTracker } from '@/vesk_gio/vesk_event_tracker';

import { withSandbox } from '../../../../../sandbox/testing';
import { imContext, Role } from '../../../im_context';
import { CustomMessageUtil, paramsOf } from '../../../utils/custom_message_util';
import { serviceTime } from '../../../utils/im/service_clock';
import { CustomerServiceChatViewModel } from './customer_service_chat_view_model';

const sandbox = withSandbox();
const fault = jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();
const track = jest.spyOn(VeskEventTracker, 'trackCustomEvent').mockImplementation();
const groupID = 'trv_1001_2_13';
let model: CustomerServiceChatViewModel;

const cards = () => model.list.map(it => paramsOf(CustomMessageUtil.read(it.messageEntity) ?? {})?.content);

beforeEach(async () => {
  jest.clearAllMocks();
  registerChannelHandler('easy_im', { invoke: () => null });
  Object.assign(imContext, { role: Role.customer, tid: 'brask_1001' });
  await sandbox.signIn('anna');
  await sandbox.call('service', { leave: 'anna', playsAgent: false });
  model = new CustomerServiceChatViewModel({ groupID, businessType: 2, businessId: 1001 });
});
afterEach(() => model.dispose());

test.each([
  [{ code: 1, data: 1 }, true, ['请稍候，正在为您连接人工客服'], []],
  [{ code: 1, data: 0 }, true, [], []],
  [{ code: 6905, message: '下班了' }, false, ['下班了'], []],
  [{ code: 500, message: '出错了' }, false, [], [['出错了']]],
])(
  'when the server answers %j to the request for an agent, the chat shows a card with its text or an error',
  async (reply, result, shown, faults) => {
    await sandbox.spoil({ path: '/app/customer/advisory/lineUp', status: 200, body: JSON.stringify(reply) });
    expect([await model.customerService.openCustomerService(), cards(), fault.mock.calls]).toEqual([
      result,
      shown,
      faults,
    ]);
  },
);

const CHECK = '/app/server/chatGroup/*/afterEnterButlerGroup';
const isTold = () =>
  model.list.some(it => CustomMessageUtil.read(it.messageEntity)?.type === 'group_no_customer_available');
async function waitForTip(time: number) {
  for (const end = Date.now() + time; !isTold() && Date.now() < end;)
    await new Promise(resolve => setTimeout(resolve, 20));
}
const agentIs = (isGroupButlerExist: boolean) => JSON.stringify({ code: 1, data: { isGroupButlerExist } });

test.each([
  ['the check for an agent is running', { status: 200, body: agentIs(true), delay: 300 }, true],
  ['that check has failed', { status: 500, times: 1 }, true],
  ['an agent joins after that check', { status: 200, body: agentIs(false), times: 1 }, true],
  ['no agent is there', { status: 200, body: agentIs(false) }, false],
])(
  'after a message sent while %s, the chat says "no agent available" only if no agent is there',
  async (_, reply, isThere) => {
    await sandbox.spoil({ path: CHECK, ...reply });
    const check = model.customerService.handleStartCustomerService();
    if (!('delay' in reply)) await check;
    if ('times' in reply) await sandbox.spoil({ path: CHECK, status: 200, body: agentIs(true) });
    await model.sendImTextMessage('在吗');
    await check;
    await waitForTip(isThere ? 700 : 5000);
    expect(isTold()).toBe(!isThere);
  },
);

const greeting = { groupID, sender: 'brask_2001', elemType: 1, node: TextMessageNode.of('您好') };

test('does not say "no agent available" to a customer who has reopened the chat while waiting', async () => {
  await model.chatModel.lineUp();
  await model.sendImTextMessage('在吗');
  await waitForTip(700);
  expect(isTold()).toBe(false);
});

test.each([
  ['the customer joins the queue', () => model.customerService.openCustomerService()],
  [
    'the customer is joining the queue',
    async () => {
      await sandbox.spoil({ path: '/app/customer/advisory/lineUp', delay: 1000 });
      void model.customerService.openCustomerService();
    },
  ],
  ['an agent writes', () => model.handleNewMessage(MessageEntity.fromJson({ ...greeting, msgID: 'a' }))],
])('does not say "no agent available" if %s right after the check for an agent', async (_, happen) => {
  const check = jest.spyOn(model.chatModel, 'checkCustomerServer');
  await model.sendImTextMessage('在吗');
  await check.mock.results[0]!.value;
  await happen();
  await waitForTip(700);
  expect(isTold()).toBe(false);
});

test('says "no agent available" if the agent has left since the chat was opened, and the queue is closed', async () => {
  await sandbox.spoil({ path: CHECK, status: 200, body: agentIs(true), times: 1 });
  await model.customerService.handleStartCustomerService();
  await sandbox.call('service', { isOpen: false });
  await model.customerService.openCustomerService();
  await sandbox.call('service', { isOpen: true });
  await model.sendImTextMessage('在吗');
  await waitForTip(5000);
  expect(isTold()).toBe(true);
});

test('the server stores messages in the order of sending, even if one request is slow', async () => {
  await sandbox.spoil({ path: '/app/butler/chatGroup/saveMessage', delay: 300, times: 1 });
  const texts = ['第一页', '第二页', '第三页'];
  await Promise.all(texts.map(it => model.sendImTextMessage(it)));
  const { result } = await model.chatModel.getHistoryMsgs({ groupId: groupID, req: null, entTime: null });
  const stored = result!.map(it => JSON.stringify(it)).reverse();
  expect(texts.map(text => stored.findIndex(it => it.includes(text)))).toEqual(
    texts.map((_, index) => stored.length - texts.length + index),
  );
});

test.each([
  ['has failed and can be resent', false, MessageStatusEnum.SendFail],
  ['counts as sent if the server has stored it nevertheless', true, MessageStatusEnum.SendSucc],
])(
  'when the SDK reports after the chat was closed that a message to an agent has failed, the message %s',
  async (_, hasArrived, status) => {
    const { result } = await model.chatModel.getHistoryMsgs({ groupId: groupID, req: null, entTime: null });
    const msgId = hasArrived ? result!.find(it => it.msgId)!.msgId : 'id';
    const events = new Emitter<unknown>();
    registerChannelHandler('easy_im', {
      events,
      invoke: method => (method === 'sendMessage' ? msgId : null),
    });
    ImClient.instance.initTencentListener();
    model.setConversationAvaliable(true);
    await model.sendImTextMessage('在隧道里写的');
    model.dispose();
    events.emit({ name: 'onMessageSendFail', payload: { msgId, code: 6012 } });
    model = new CustomerServiceChatViewModel({
      groupID,
      businessType: 2,
      businessId: 1001,
      hasConversation: true,
    });
    await model.initData();
    const rows = model.list.filter(it => it.messageEntity.msgID === msgId);
    expect(rows.map(it => it.messageEntity.status)).toEqual([status]);
    await model.deleteMessage(rows[0]!);
  },
);

function loseReply() {
  const { chatModel } = model;
  const save = chatModel.saveMsg.bind(chatModel);
  jest.spyOn(chatModel, 'saveMsg').mockImplementationOnce(node => save(node).then(() => null));
}
const { SendFail, SendSucc } = MessageStatusEnum;
const rowsOf = (text: string) =>
  model.list.filter(({ messageEntity: { node, status } }) => {
    const isText = node instanceof TextMessageNode && node.content === text;
    return isText && status !== MessageStatusEnum.HasDeleted;
  });
const statusesOf = (text: string) => rowsOf(text).map(it => it.messageEntity.status);

test.each([300, 0])('resends no stored message whose reply got lost, with a clock %i s fast', async lead => {
  const now = Date.now.bind(Date);
  const clock = jest.spyOn(Date, 'now').mockImplementation(() => now() + lead * 1000);
  const text = `时钟快${lead}秒`;
  // The old history, and a card with the `seq` of its last message, must not count as signs of a wrong clock.
  await model.initData();
  await model.customerService.handleStartCustomerService();
  await model.sendImTextMessage(text);
  loseReply();
  await model.sendImTextMessage(text);
  expect(statusesOf(text)).toEqual([SendFail, SendSucc]);
  await model.resendMessage(rowsOf(text)[0]!);
  expect(statusesOf(text)).toEqual([SendSucc, SendSucc]);
  expect(await sandbox.requests('saveMessage')).toHaveLength(2);
  expect(Math.abs(serviceTime() - now())).toBeLessThan(10_000);
  clock.mockRestore();
});

test.each(['before', 'after'])(
  'a message that the server stores before the history loads shows once, if the reply arrives %s the history',
  async order => {
    const { chatModel } = model;
    const [load, save] = [chatModel.getHistoryMsgs.bind(chatModel), chatModel.saveMsg.bind(chatModel)];
    let store = () => {};
    const stored = new Promise<void>(resolve => (store = resolve));
    jest.spyOn(chatModel, 'getHistoryMsgs').mockImplementation(page => stored.then(() => load(page)));
    jest.spyOn(chatModel, 'saveMsg').mockImplementation(async node => {
      const seq = await save(node);
      store();
      if (order === 'after') await loading;
      return seq;
    });
    const loading = model.initData();
    await Promise.all([loading, model.sendImTextMessage(order)]);
    expect(statusesOf(order)).toEqual([SendSucc]);
    const seqs = model.list.filter(it => !it.uuid || it.messageEntity.self).map(it => it.messageEntity.seq!);
    expect(seqs.length).toBeGreaterThan(3);
    expect(seqs).toEqual(seqs.map((_, index) => seqs[0]! - index));
  },
);

test('of two failed messages with the same text, the one that the server has stored counts as sent after the chat is reopened', async () => {
  // The server's time of the message is then a second later than the phone's.
  await sandbox.spoil({ path: '/app/butler/chatGroup/saveMessage', delay: 1000, times: 1 });
  loseReply();
  await model.sendImTextMessage('有人吗');
  await sandbox.spoil({ path: '/app/butler/chatGroup/saveMessage', status: 500, times: 1 });
  await model.sendImTextMessage('有人吗');
  model.dispose();
  model = new CustomerServiceChatViewModel({ groupID, businessType: 2, businessId: 1001 });
  await model.initData();
  expect(statusesOf('有人吗')).toEqual([SendFail, SendSucc]);
  await model.resendMessage(rowsOf('有人吗')[0]!);
  expect(statusesOf('有人吗')).toEqual([SendSucc, SendSucc]);
  expect(await sandbox.requests('saveMessage')).toHaveLength(3);
});

test('the URL of an uploaded photo is stored on the device before the server replies', async () => {
  await SpUtil.getInstance();
  let answer = (_seq: number) => {};
  jest.spyOn(model.chatModel, 'saveMsg').mockReturnValue(new Promise(resolve => (answer = resolve)));
  const photo = (fileUrl: string | null) =>
    CustomMessageNode.of(JSON.stringify({ type: 'img_message', fileUrl }));
  const entry = model.generateSendingMessage(photo(null), { isUploading: true });
  await new Promise(resolve => setTimeout(resolve, 1100));
  entry.isUploading = false;
  const sending = model.sendMessage(entry, photo('https://storage.cn/1.jpg'));
  expect(SpUtil.getAllAsText()).toContain('https://storage.cn/1.jpg');
  answer(9);
  await sending;
});

test("a message that is waiting during a logout is not sent in the next user's name", async () => {
  const sendMessage = jest.fn();
  registerChannelHandler('easy_im', { invoke: method => method === 'sendMessage' && sendMessage() });
  await sandbox.spoil({ path: '/app/butler/chatGroup/saveMessage', delay: 300, times: 1 });
  const sending = ['第一句', '第二句'].map(it => model.sendImTextMessage(it));
  await new Promise(resolve => setTimeout(resolve, 100));
  model.setConversationAvaliable(true);
  imContext.tid = 'brask_1002';
  await Promise.all(sending);
  expect(sendMessage).not.toHaveBeenCalled();
});

test('repeated taps join the queue once, and an agent’s first message is tracked as the end of the wait and as the response', async () => {
  const flow = model.customerService;
  await Promise.all([flow.openCustomerService(), flow.openCustomerService()]);
  await flow.openCustomerService();
  expect([flow.queuePosition, (await sandbox.requests('lineUp')).length]).toEqual([3, 1]);

  track.mockClear();
  for (const msgID of 'ab') model.handleNewMessage(MessageEntity.fromJson({ ...greeting, msgID }));
  expect([flow.queuePosition, flow.isGroupButlerExist]).toEqual([0, true]);
  expect(track.mock.calls).toMatchObject([
    ['chatStartWait', { serviceId_var: '2001' }],
    ['serviceFirstRespondTime', { duration_var: '0' }],
  ]);
});
