/*
 * Checks how the server's lists and the SDK's conversations are merged into rows. Small entities
 * built with `fromJson` go straight into the row functions, and the results are compared as plain
 * values. The first test covers a customer's order, placeholders and unread total; the second
 * covers the staff's filters and renamed fields.
 */
import { ConversationEntity } from '@/easy_im/entity/conversation_entity';
import { GroupInfoEntity } from '@/easy_im/entity/group_entity';

import { countUnread, customerRows, staffPersonRows, staffServiceRows } from './conversation_rows';
import type { ChatConversationEntity } from './entity/chat/chat_conversation_entity';
import { ConversationResEntity, ConversationServiceResEntity } from './entity/chat/chat_group_entities';

const person = (userID: string, unreadCount = 1) =>
  ConversationEntity.fromJson({
    conversationID: `c2c_${userID}`,
    type: 1,
    userID,
    showName: userID,
    unreadCount,
  });
const group = (groupID: string, unreadCount = 1) =>
  ConversationEntity.fromJson({ conversationID: `group_${groupID}`, type: 2, groupID, unreadCount });
const joined = (...ids: string[]) =>
  ids.map(groupID => GroupInfoEntity.fromJson({ groupID, groupType: 'Public' }));

/**
 * A null count means either no conversation or a placeholder without a count, so this view alone
 * cannot tell the two apart.
 */
const show = (rows: ChatConversationEntity[]) =>
  rows.map(it => [it.imGroupId ?? it.userId, it.conversation?.unreadCount ?? null]);

test('lists a customer’s groups first, then the notices, then the private chats', () => {
  const reply = ConversationResEntity.fromJson({
    chatGroupBusinessDTOList: ['talked', 'silent', 'left', null].map((imGroupId, id) => ({
      id,
      imGroupId,
      userId: 1001,
      businessType: 1,
    })),
    notice: [{ chatId: 'administrator' }, { chatId: 'commentAndReply' }, { chatId: 'administrator' }],
  });
  // None of these may appear: two are live accounts, two are staff notices, and the last is
  // neither a person's id nor a customer notice.
  const strangers = ['anchor-7', 'onlineUniversal', 'serveGrabOrder', 'intentionUser', 'somebody'];
  const rows = customerRows(reply, {
    conversations: [
      ...strangers.map(it => person(it)),
      person('brask_1'),
      group('talked', 3),
      group('left', 9),
      person('administrator', 2),
      person('collectionAndLike'),
    ],
    joinedGroups: joined('talked', 'silent'),
  });
  expect(show(rows)).toEqual([
    ['talked', 3],
    ['silent', null],
    ['left', null],
    [null, null],
    ['administrator', 2],
    ['commentAndReply', null],
    ['administrator', null],
    ['brask_1', 1],
    ['collectionAndLike', 1],
  ]);
  // 3 + 2 + 1 + 1. The 9 of the group that was left is not counted, nor are the administrator's 2
  // counted again for the repeated notice.
  expect(countUnread(rows)).toBe(7);
  // Tells apart the rows that `show` renders alike: a joined group without messages gets a
  // placeholder, a group that was left gets null.
  expect(rows.map(it => it.conversation?.conversationID ?? null).slice(0, 6)).toEqual([
    'group_talked',
    'group_silent',
    null,
    null,
    'c2c_administrator',
    'c2c_commentAndReply',
  ]);
  expect(rows.slice(0, 4).every(it => it.isGroup || it.imGroupId === null)).toBe(true);
});

test('lists the staff’s private chats, and the services that have a conversation', () => {
  const sdk = {
    conversations: [person('anchor-7'), person('onlineUniversal-2'), person('brask_1'), group('a')],
    joinedGroups: joined('a'),
  };
  expect(show(staffPersonRows(sdk.conversations))).toEqual([['brask_1', 1]]);

  // The null entry has no group id, so no conversation is found for it and it yields no row.
  const services = [
    { imGroupId: 'a', originalStartTime: 9, faceUrl: 'face', userId: 7, status: 1 },
    null,
  ].map(chatGroupBusinessDTO => ({ chatGroupBusinessDTO, status: 2, roomId: 5, unReplyTime: 0 }));
  const [row, ...others] = staffServiceRows(ConversationServiceResEntity.listFrom(services), sdk);
  expect(others).toEqual([]);
  // The inner status 1 stays `status` while the outer 2 becomes `outerStatus`. The group's faceUrl
  // and userId move to other names, and roomId is dropped.
  expect(row).toMatchObject({
    status: 1,
    outerStatus: 2,
    workStartTime: 9,
    groupFaceUrl: 'face',
    faceUrl: null,
    systemUserId: 7,
    userId: null,
    roomId: null,
    conversation: { unreadCount: 1 },
    groupInfo: { groupID: 'a' },
  });
});
