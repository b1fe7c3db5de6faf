/*
 * Checks what a chat row derives from the server's JSON and the SDK's data: its name, whether the
 * user may write, and who counts as the customer's side. Each case builds its row through `make`
 * and then reads the getters. The name also depends on the shared `imContext.role`, so the name
 * test sets the role before every read.
 */
import { ConversationEntity } from '@/easy_im/entity/conversation_entity';
import { GroupInfoEntity } from '@/easy_im/entity/group_entity';

import { imContext, Role } from '../../im_context';
import { ChatConversationEntity } from './chat_conversation_entity';

const OWNER = { type: 1, nickName: '安娜', headImg: 'anna.webp', userId: 1001 };

/**
 * An omitted name or introduction leaves that SDK object null, while an empty string still
 * attaches one. This lets a case tell "no SDK data" from "SDK data with an empty name", as in the
 * row that falls back to "House".
 */
function make(json: object, showName?: string, introduction?: string) {
  const row = ChatConversationEntity.fromJson(json);
  if (showName !== undefined) row.conversation = ConversationEntity.fromJson({ type: 2, showName });
  if (introduction !== undefined) row.groupInfo = GroupInfoEntity.fromJson({ introduction });
  return row;
}

// The `toString` row guards the lookup of notices: an inherited property of the table must not
// pass for a notice, so the name stays "Ben".
test.each([
  [{ userId: 'privateChatPolymerization' }, [], '私聊', '私聊'],
  [{ userId: 'administrator', userName: 'System' }, [], '系统消息', '服务通知'],
  [{ userId: 'serveGrabOrder', userName: 'Orders' }, [], 'Orders', '抢单通知'],
  [{ userId: 'toString', userName: 'Ben' }, [], 'Ben', 'Ben'],
  [{ imGroupId: 'g', businessType: 1, name: 'House', introduction: 'Anna' }, ['Chat'], 'Chat', 'Anna'],
  [{ imGroupId: 'g', businessType: 1, name: 'House' }, ['', 'Anna’s house'], 'House', 'Anna’s house'],
  [{ imGroupId: 'g', businessType: 1, name: '' }, [''], '', ''],
  [{ imGroupId: 'g', businessType: 2, groupMemberList: [{ type: 3 }, OWNER] }, ['Line'], '在线客服', '安娜'],
  [{ imGroupId: 'g', businessType: 2, groupMemberList: [{ type: 3 }] }, ['Line'], '在线客服', 'Line'],
  [{ imGroupId: 'g' }, ['Group'], 'Group', 'Group'],
  [{}, [], '', ''],
])(
  'the chat %j, with the name and introduction %j in the SDK, is called "%s" for customers and "%s" for the staff',
  (json, [name, introduction], customer, staff) => {
    const names = [Role.customer, Role.staff].map(role => {
      imContext.role = role;
      return make(json, name, introduction).showName;
    });
    expect(names).toEqual([customer, staff]);
  },
);

// A closed status of 2 blocks a service group but not a customer service group. A missing status
// reads as null, which is neither 0 nor 2, so that group is open.
test.each([
  [{ userId: 'brask_1' }, true],
  [{ userId: 'administrator' }, false],
  [{ imGroupId: 'g', businessType: 2, status: 2 }, true],
  [{ imGroupId: 'g', businessType: 1, status: 2 }, false],
  [{ imGroupId: 'g', businessType: 1, status: 0 }, false],
  [{ imGroupId: 'g', businessType: 1 }, true],
  [{}, false],
])('`canSendMessage` of the chat %j is %s', (json, may) => expect(make(json).canSendMessage).toBe(may));

test('a row whose `userId` is a number, the id of the group’s owner, is a group and no private chat', () => {
  const row = make({ userId: 1001, imGroupId: 'g' });
  expect([row.userId, row.isGroup]).toEqual([null, true]);
  // `unReplyTime` is written although it is null, whereas the absent optional member list is left
  // out.
  expect(Object.keys(row.toJson()).slice(-1)).toEqual(['unReplyTime']);
  expect(row.toJson()).not.toHaveProperty('groupMemberList');
});

test('`isOwnerOrRelativesAndFriends` is true for the owner and the relatives, and false for the staff', () => {
  const row = make({
    imGroupId: 'g',
    groupMemberList: [OWNER, { type: 2, userId: 1002 }, { type: 3, userId: 7 }],
  });
  const isCustomer = (id: string | null) => row.isOwnerOrRelativesAndFriends(id);
  // Ids match with or without the prefix: "brask_1001" and "1002" both find their numeric
  // `userId`. Member 7 is found too, but its type 3 is staff.
  expect(['brask_1001', '1002', 'brask_7', 'brask_', '', null].map(isCustomer)).toEqual([
    true,
    true,
    false,
    false,
    false,
    false,
  ]);
  expect(row.userAvatar).toBe('anna.webp');
});
