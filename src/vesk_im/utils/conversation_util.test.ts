/*
 * Checks the texts that the lists of chats show: previews, warnings about waiting customers, times
 * and conversation ids, and also the event that updates the waiting time. Chats are written as
 * plain JSON and read with `ConversationEntity.fromJson`, so the tests cover that step too. The
 * clock stands still at `NOW` and the role is reset to staff before each test, because ages are
 * measured against the current time and the event depends on the role.
 */
import { ConversationEntity } from '@/easy_im/entity/conversation_entity';
import { VeskApplication } from '@/vesk_base/vesk_application';

import { UpdateUnReplyTimeEvent } from '../event/conversation_event';
import { imContext, Role } from '../im_context';
import { ConversationUtil } from './conversation_util';

/**
 * Months count from zero, so this is noon on 15 June 2024 in local time.
 */
const NOW = new Date(2024, 5, 15, 12, 0, 0);
/**
 * Messages and drafts carry seconds, which `ConversationUtil` multiplies by 1000. `ago(45)` lies
 * 2700 seconds before `NOW`.
 */
const ago = (minutes: number) => Math.floor(NOW.getTime() / 1000) - minutes * 60;
const seconds = (...date: [number, number, number, number, number]) => new Date(...date).getTime() / 1000;

beforeEach(() => {
  // `queueMicrotask` stays real, so callbacks queued with it still run while the other timers are
  // under the test's control.
  jest.useFakeTimers({ now: NOW, doNotFake: ['queueMicrotask'] });
  imContext.role = Role.staff;
});

const text = { elemType: 1, node: { nodeType: 1, content: 'Hi' }, note: 'Hi', nickName: '安娜' };
/**
 * A string is passed on unchanged, so that a case can contain broken JSON or no data at all.
 * Anything else is serialized first.
 */
const custom = (data: unknown) => ({
  ...text,
  elemType: 2,
  node: { nodeType: 2, data: typeof data === 'string' ? data : JSON.stringify(data) },
});
/**
 * The note is empty because the preview of such a message comes from its node. The `type` in
 * `node` tells what happened in the group.
 */
const tips = (node: object) => ({ ...text, elemType: 9, note: '', node: { nodeType: 9, ...node } });
/**
 * The member without a name keeps an empty place in the list of names, hence the two commas in a
 * row below.
 */
const members = [{ nickName: '安娜' }, { nickName: null }, { nickName: '本杰明' }];

const c2c = { type: 1, userID: 'brask_1' };
const group = { type: 2, groupID: 'g' };
/**
 * Unlike timestamps, `unReplyTime` is in milliseconds. It takes precedence over the time of the
 * last message, and 45 minutes fall into the middle level, from 30 to 59.
 */
const late = { showTimeout: true, unReplyTime: ago(45) * 1000 };
const preview = (chat: object, lastMessage: object | null, options = {}) =>
  ConversationUtil.getConversationLastMessageShowContent(
    ConversationEntity.fromJson({ ...chat, lastMessage }),
    options,
  );

// A draft replaces the last message, even a withdrawn one, except in the folder of private chats.
// Withdrawn and deleted messages return before the warning is added. In a group, a user's message
// has the sender first and then the warning, while a notice has the warning alone. Without a
// draft, private chats show no warning.
test.each([
  ['a message in a private chat', c2c, text, {}, 'Hi'],
  ['a message in the folder of private chats', c2c, text, { isPrivateChatFolder: true }, '安娜: Hi'],
  ['a late message in a group', group, text, late, '安娜: #CTM#[45分钟未回复] Hi'],
  ['the user’s own message', group, { ...text, self: true }, {}, 'Hi'],
  ['a draft', { ...group, draftText: 'Well' }, text, late, '#CTM#[45分钟未回复] Well'],
  ['a draft before any message', { ...c2c, draftText: 'Well' }, null, {}, 'Well'],
  ['a draft in the folder', { ...c2c, draftText: 'Well' }, text, { isPrivateChatFolder: true }, '安娜: Hi'],
  ['a draft after a withdrawn message', { ...c2c, draftText: 'Well' }, { ...text, status: 6 }, {}, 'Well'],
  ['a picture', group, custom({ type: 'img_message' }), {}, '安娜: [图片]'],
  [
    'a notice',
    group,
    custom({ type: 'sys_serve_grabbing_orders' }),
    late,
    '#CTM#[45分钟未回复] 您有一个待抢服务单',
  ],
  ['a broken message', c2c, custom('{'), {}, '[暂不支持的消息类型]'],
  ['an empty message', group, custom(''), late, ''],
  ['members who join', group, tips({ type: 1, memberList: members }), {}, '安娜，，本杰明加入了服务'],
  ['a member who leaves', group, tips({ type: 4, memberList: members.slice(0, 1) }), {}, '安娜退出了服务'],
  [
    'a renamed group',
    group,
    tips({
      type: 7,
      opMember: members[0],
      groupChangeInfoList: [
        { type: 1, value: 'a' },
        { type: 2, value: 'b' },
      ],
    }),
    {},
    '安娜修改群名称为“b”',
  ],
  ['a withdrawn message', group, { ...text, status: 6 }, late, '"安娜"撤回了一条消息'],
  ['the user’s own deleted message', c2c, { ...text, status: 4, self: true }, {}, '你删除了一条消息'],
  ['a message of colons only', c2c, { ...text, note: ':  :' }, {}, ''],
  ['a chat without messages', c2c, null, {}, ''],
])('the list of chats shows the right preview for %s', (_, chat, message, options, line) =>
  expect(preview(chat, message, options)).toBe(line),
);

// The cases lie on the limits: 29 is the last minute of the low level, 60 is already high but
// still written in minutes, and 5941 is 99 * 60 + 1, the first value that is cut to "99小时+".
test.each([
  [0, '', 'low'],
  [29, '#CTL#[29分钟未回复] ', 'low'],
  [60, '#CTH#[60分钟未回复] ', 'high'],
  [61, '#CTH#[1小时1分钟未回复] ', 'high'],
  [5941, '#CTH#[99小时+未回复] ', 'high'],
])(
  'after %i minutes without an answer, the staff sees "%s" with the urgency "%s"',
  (minutes, warning, level) => {
    const chat = ConversationEntity.fromJson({ lastMessage: { timestamp: ago(minutes) } });
    expect(ConversationUtil.getConversationCommunicationTimeout(chat, true, null)).toBe(warning);
    expect(ConversationUtil.getConversationCommunicationTimeout(chat, false, null)).toBe('');
    expect(ConversationUtil.getCommunicationTimeoutType(chat, true, null)).toBe(
      `CommunicationTimeoutType.${level}`,
    );
    // A draft resets the urgency, but the text stays.
    chat.draftTimestamp = ago(0);
    // The urgency uses the later of the message's and the draft's time. The draft is 0 minutes
    // old, so even a chat with 5941 minutes of waiting falls back to low.
    expect(ConversationUtil.getCommunicationTimeoutType(chat, true, null)).toBe(
      'CommunicationTimeoutType.low',
    );
    expect(ConversationUtil.getConversationCommunicationTimeout(chat, true, null)).toBe(warning);
  },
);

// Today shows the time, yesterday a word, the same year month and day, and an earlier year the
// full date without leading zeros. A timestamp of 0 counts as no time at all.
test.each([
  [seconds(2024, 5, 15, 9, 5), '09:05'],
  [seconds(2024, 5, 14, 23, 59), '昨天'],
  [seconds(2024, 0, 2, 9, 5), '01-02'],
  [seconds(2020, 2, 7, 9, 5), '2020-3-7'],
  [0, ''],
])('a last message at %i shows the time "%s"', (timestamp, label) => {
  const chat = ConversationEntity.fromJson({ lastMessage: { timestamp } });
  expect(ConversationUtil.getConversationLastMessageShowTime(chat)).toBe(label);
});

test('reports waiting customers in the staff’s app only', async () => {
  const heard: object[] = [];
  const stop = VeskApplication.eventBus.on(UpdateUnReplyTimeEvent, event => heard.push(event));
  const message = ConversationEntity.fromJson({
    lastMessage: { ...text, groupID: 'g', sender: 'brask_1', timestamp: 5 },
  }).lastMessage!;
  // Only this call may fire an event. The next one runs in the customer's role and has to return
  // early.
  ConversationUtil.updateConversationUnReplyTime(message, { isWithdraw: true });
  imContext.role = Role.customer;
  ConversationUtil.updateConversationUnReplyTime(message);
  // Lets an event that is delivered in a microtask arrive before the listener is removed.
  await Promise.resolve();
  stop();
  expect(heard).toEqual([new UpdateUnReplyTimeEvent('g', true, 'brask_1', 5000)]);
});

test('builds a conversation’s id from the user’s or the group’s id, but not from an empty one', () => {
  const of = ConversationUtil.getConversationIdByUserIdOrGroupId;
  // Only null makes the group's id count. An empty user id is returned as it is, although a group
  // is given.
  expect([of('a', 'g'), of(null, 'g'), of('', 'g'), of(null, null)]).toEqual(['c2c_a', 'group_g', '', null]);
});
