import { ConversationEntity } from '@/easy_im/entity/conversation_entity';
import {
  MessageEntity,
  MessageSendFailEntity,
  MessageStatusEnum as Status,
} from '@/easy_im/entity/message_entity';
import { CustomMessageNode, SoundMessageNode, TextMessageNode } from '@/easy_im/entity/message_node';
import { ChannelError, registerChannelHandler } from '@/platform/native/channel';
import { files } from '@/platform/storage/files';
import { SpUtil } from '@/vesk_base/utils/sp_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';

import { ChatOrderEntity } from '../../../entity/chat/chat_order_entity';
import { MessageRevokedEvent } from '../../../event/message_event';
import { imContext, Role } from '../../../im_context';
import { lastMessageOf } from '../../../utils/im/unsent_messages';
import { VeskIMApplication } from '../../../vesk_im_application';
import { keyOf } from './local_echo';
import { kindOf } from './message_kinds';
import { SendChatViewModel } from './send_chat_view_model';

// A fake SDK, so that the tests control the order of its events.
const sdk = {
  sendMessage: jest.fn(),
  getHistoryMessageList: jest.fn(),
  deleteMessageFromLocalStorage: jest.fn(),
  markMessageAsRead: jest.fn(),
  revokeMessage: jest.fn(),
};
const toast = jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();

const BEN = { userID: 'brask_1002' };
const GROUP = { groupID: 'site' };

const message = (msgID: string, more: object = {}) =>
  MessageEntity.fromJson({
    msgID,
    ...BEN,
    status: Status.SendSucc,
    elemType: 1,
    timestamp: 1000,
    node: TextMessageNode.of(msgID),
    ...more,
  });
const custom = (msgID: string, content: unknown, more: object = {}) =>
  message(msgID, {
    elemType: 2,
    node: CustomMessageNode.of(typeof content === 'string' ? content : JSON.stringify(content)),
    ...more,
  });
/** A page of messages, newest first, with `seq` counting down from `from`. */
const page = (from: number, length = 20) =>
  Array.from({ length }, (_, index) => message(`m${from - index}`, { seq: from - index }));

function open(chat: object = BEN) {
  const model = new SendChatViewModel({ ...chat, hasConversation: true, canSendMessage: true });
  jest.spyOn(model, 'getCurrentLive').mockResolvedValue();
  return model;
}
const rows = (model: SendChatViewModel) => model.list.map(({ messageEntity: it }) => [it.msgID, it.status]);
function hideApp() {
  const look = jest.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden');
  document.dispatchEvent(new Event('visibilitychange'));
  look.mockRestore();
}
function later<T>() {
  let resolve!: (value: T) => void;
  return { promise: new Promise<T>(it => (resolve = it)), resolve };
}

beforeAll(() => {
  registerChannelHandler('easy_im', { invoke: (method, args) => sdk[method as keyof typeof sdk](args) });
  Object.assign(imContext, { role: Role.customer, tid: 'brask_1001' });
});
beforeEach(() => {
  for (const it of Object.values(sdk)) it.mockReset();
  toast.mockClear();
});

const outcomes: Record<string, [(model: SendChatViewModel) => void, Status]> = {
  'its success event': [it => it.handleMessageSendSucc(message('id', { self: true })), Status.SendSucc],
  'a copy of it': [it => it.handleNewMessage(message('id', { self: true })), Status.SendSucc],
  'its failure event': [
    it => it.handleMessageSendFail(MessageSendFailEntity.fromJson({ msgId: 'id' })),
    Status.SendFail,
  ],
};

test.each(
  Object.keys(outcomes).flatMap(it => [
    [it, 'before'],
    [it, 'after'],
  ]),
)('a sent message is shown once if %s arrives %s the reply with its id', async (name, order) => {
  const [report, status] = outcomes[name]!;
  const id = later<string>();
  sdk.sendMessage.mockReturnValue(id.promise);
  const model = open();
  const sending = model.sendImTextMessage('你好');
  const key = keyOf(model.list[0]!);
  if (order === 'before') report(model);
  expect(model.list).toHaveLength(1);
  id.resolve('id');
  await sending;
  if (order === 'after') report(model);
  expect(rows(model)).toEqual([['id', status]]);
  expect(keyOf(model.list[0]!)).toBe(key);
});

test('messages that are sent or received while the history loads show once', async () => {
  const [history, id] = [later<MessageEntity[]>(), later<string>()];
  sdk.getHistoryMessageList.mockReturnValue(history.promise);
  sdk.sendMessage.mockReturnValue(id.promise);
  const model = open();
  const loading = model.initData();
  model.handleNewMessage(message('m49'));
  const sending = model.sendImTextMessage('你好');
  history.resolve(page(50));
  await loading;
  id.resolve('m50');
  await sending;
  expect(rows(model)).toEqual(page(50).map(it => [it.msgID, Status.SendSucc]));
  expect(model.refreshController.loadStatus).toBe('idle');
});

test('messages that arrive during an outage, and late events of others, leave the chat in the order of the history', async () => {
  const history = later<MessageEntity[]>();
  sdk.getHistoryMessageList
    .mockRejectedValueOnce(new ChannelError('9510', ''))
    .mockReturnValue(history.promise);
  const model = open();
  await model.initData();
  const arrive = (...ids: number[]) => ids.forEach(it => model.handleNewMessage(message(`m${it}`)));
  arrive(46, 47);
  await model.sendImTextMessage('只在这里', { needSend: false });
  const loading = model.loadOlder();
  arrive(48);
  history.resolve(page(50));
  await loading;
  arrive(49, 50, 51);
  expect(model.list.map(it => it.messageEntity.note ?? it.messageEntity.msgID)).toEqual([
    'm51',
    '只在这里',
    ...page(50).map(it => it.msgID),
  ]);
});

test('a message that the SDK has not accepted after three minutes fails with the text for a timeout', async () => {
  jest.useFakeTimers();
  sdk.sendMessage.mockReturnValue(new Promise(() => {}));
  const model = open();
  const sending = model.sendImTextMessage('你好');
  await jest.advanceTimersByTimeAsync(180_000);
  await sending;
  jest.useRealTimers();
  expect(model.list[0]!.messageEntity.status).toBe(Status.SendFail);
  expect(toast).toHaveBeenCalledWith('网络连接超时，请等网络恢复后重试');
  await model.deleteMessage(model.list[0]!);
});

test('after errors and unsent messages, the next page of the history starts at the oldest message that the SDK has stored', async () => {
  const model = open();
  const broken = new ChannelError('9510', '');
  sdk.getHistoryMessageList.mockRejectedValueOnce(broken);
  await model.initData();
  expect(model.needsAnotherTry).toBe(true);
  await model.sendImTextMessage('只在这里', { needSend: false });

  sdk.getHistoryMessageList
    .mockResolvedValueOnce(page(25))
    .mockRejectedValueOnce(broken)
    .mockResolvedValueOnce(page(5, 5));
  for (let times = 0; times < 5; times++) await model.loadOlder();
  expect(sdk.getHistoryMessageList.mock.calls.map(([it]) => it.lastMsgID)).toEqual([null, null, 'm6', 'm6']);
  expect(model.list.map(it => it.messageEntity.note ?? it.messageEntity.msgID)).toEqual([
    '只在这里',
    ...page(25, 25).map(it => it.msgID),
  ]);
});

test('a message that the SDK refuses is marked as failed at once, and a double tap resends it once', async () => {
  const model = open();
  // The last message of this chat, as the list of chats shows it.
  const chat = { conversationID: model.conversationID, lastMessage: message('before') };
  const shown = () => lastMessageOf(ConversationEntity.fromJson(chat));
  sdk.sendMessage.mockRejectedValueOnce(new ChannelError('6014', '')).mockResolvedValue('id');
  await model.sendImTextMessage('你好');
  const failed = model.list[0]!;
  expect(failed.messageEntity.status).toBe(Status.SendFail);
  expect(shown()).toMatchObject({ status: Status.SendFail, note: '你好' });
  await Promise.all([model.resendMessage(failed), model.resendMessage(failed)]);
  expect(rows(model)).toEqual([
    ['id', Status.Sending],
    [failed.uuid, Status.HasDeleted],
  ]);
  expect(model.list[0]!.messageEntity.note).toBe('你好');
  expect(model.getMessageShowDateTime(0)).not.toBeNull();
  expect(sdk.deleteMessageFromLocalStorage).not.toHaveBeenCalled();
  expect(shown()?.msgID).toBe('before');
});

test.each([
  ['a second later', () => void jest.advanceTimersByTime(1000)],
  ['in the background', hideApp],
])('a text that is being sent when the system kills the app %s can be resent', async (_, wait) => {
  await SpUtil.getInstance();
  jest.useFakeTimers();
  sdk.sendMessage.mockReturnValue(new Promise(() => {}));
  void open().sendImTextMessage('在地铁里写的');
  wait();
  jest.useRealTimers();
  VeskIMApplication.instance.reset();
  const model = open();
  sdk.getHistoryMessageList.mockResolvedValue([]);
  await model.initData();
  expect(model.list.map(it => [it.messageEntity.note, it.messageEntity.status])).toEqual([
    ['在地铁里写的', Status.SendFail],
  ]);
  await model.deleteMessage(model.list[0]!);
});

test('resends a voice message from its new path after an update of the app on iOS', async () => {
  const model = open();
  sdk.sendMessage.mockRejectedValueOnce(new ChannelError('6014', '')).mockResolvedValue('id');
  await model.sendSoundMessage(SoundMessageNode.of('/old/Library/Application Support/1.wav', 3));
  const library = jest.replaceProperty(files, 'library', '/new/Library');
  await model.resendMessage(model.list[0]!);
  library.restore();
  const { node } = sdk.sendMessage.mock.lastCall![0] as { node: string };
  expect(JSON.parse(node)).toMatchObject({ path: '/new/Library/Application Support/1.wav' });
});

test.each([
  ['resendMessage', Status.SendFail, '重发失败'],
  ['deleteMessage', Status.SendFail, '消息删除失败'],
  ['withdrawMessage', Status.SendSucc, '撤回失败'],
] as const)('%s leaves the message unchanged if the SDK refuses', async (operation, status, fault) => {
  const model = open();
  for (const it of [sdk.deleteMessageFromLocalStorage, sdk.revokeMessage])
    it.mockRejectedValue(new ChannelError('6016', ''));
  model.handleNewMessage(message('id', { self: true, status }));
  await model[operation](model.list[0]!);
  expect(rows(model)).toEqual([['id', status]]);
  expect(toast).toHaveBeenCalledWith(fault);
});

test('ignores messages of other chats, and marks many messages that arrive together as read with two requests', async () => {
  const model = open();
  for (const other of [{ userID: 'brask_7' }, { userID: null, ...GROUP }]) {
    model.handleNewMessage(message('a', other));
    model.handleMessageSendSucc(message('b', other));
  }
  expect(model.list).toEqual([]);
  for (const it of page(20)) model.handleNewMessage(it);
  await new Promise(resolve => setTimeout(resolve));
  expect(sdk.markMessageAsRead.mock.calls).toEqual([[BEN], [BEN]]);
});

test.each([
  [
    'closes a group',
    GROUP,
    { type: 'group_close_serve_chat_group' },
    'brask_7',
    { canSendMessage: false, status: 2 },
  ],
  [
    'that closes groups does not close a one-to-one chat',
    BEN,
    { type: 'group_close_serve_chat_group' },
    'brask_7',
    { canSendMessage: true },
  ],
  [
    'from the platform ends the service',
    GROUP,
    { type: 'sys_serve_record_finish_serve' },
    'administrator',
    { serverStatus: 2 },
  ],
  [
    'from a member does not end the service',
    GROUP,
    { type: 'sys_serve_record_finish_serve' },
    'brask_7',
    { serverStatus: null },
  ],
  [
    'that the order above the input field was sent removes the order there',
    GROUP,
    { type: 'group_share_order_card', params: { orderId: 5 } },
    'brask_7',
    { curChatOrderEntity: null },
  ],
  [
    'that another order was sent leaves the order above the input field',
    GROUP,
    { type: 'group_share_order_card', params: { orderId: 6 } },
    'brask_7',
    { curChatOrderEntity: { orderId: 5 } },
  ],
])('a notice %s', (_, chat, content, sender, expected) => {
  const model = open(chat);
  model.update({ curChatOrderEntity: ChatOrderEntity.fromJson({ orderId: 5 }) });
  model.handleNewMessage(custom('id', content, { userID: null, ...chat, sender }));
  expect(model).toMatchObject(expected);
});

test('malformed messages break neither the list of pictures nor the withdrawal of a picture', async () => {
  const model = open();
  const contents = [
    '{',
    '[1]',
    '',
    { type: { toString: 1 } },
    { type: 'img_message', fileUrl: 7 },
    { type: 'img_message', fileUrl: 'https://s/x', width: 100.5 },
    { type: 'img_message', fileUrl: 'https://s/a' },
    { type: 'img_message', fileUrl: 'https://s/b' },
  ];
  contents.forEach((it, index) => model.handleNewMessage(custom(`m${index}`, it, { nickName: '本' })));
  expect(model.list.map(it => kindOf(it.messageEntity)).reverse()).toEqual([
    null,
    null,
    null,
    'template',
    'image',
    'image',
    'image',
    'image',
  ]);
  expect(model.getImgList()).toEqual(['https://s/a', 'https://s/b']);

  const heard = later<MessageRevokedEvent>();
  const stop = VeskApplication.eventBus.on(MessageRevokedEvent, heard.resolve);
  for (const id of ['m0', 'unknown', 'm7']) model.handleMessageRevoked(id);
  expect(await heard.promise).toEqual(new MessageRevokedEvent('https://s/b', '本'));
  expect(model.getImgList()).toEqual(['https://s/a']);
  stop();
});
