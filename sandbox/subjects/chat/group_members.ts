/*
 * Tells who is in a group chat and in which role by joining the chat book's members, the owner in
 * `chat_groups` and the relatives in the houses. `groupOf` resolves a numeric group id and checks
 * access for listing and leaving. The profile call takes the chat service's group id instead and
 * checks membership itself. `placeOf` derives the role of each listed member.
 */
import type { Json } from '@/vesk_base/entity/record';
import type { SelectMemberResEntity } from '@/vesk_im/entity/calls/call_entities';
import type { GroupMemberInfoResEntity, GroupMemberResEntity } from '@/vesk_im/entity/group_member_entities';

import { Houses } from '../../books/houses';
import { People } from '../../books/people';
import { type Call, fail } from '../../call';
import { type ChatGroup, chatGroupSeed, serviceLine } from '../../seed/chat/chat_groups';
import { RELATION_TYPES } from '../../seed/houses/estates';
import type { World } from '../../world';
import { barePage } from '../app/web_site';

const [OWNER, RELATIVE, SERVICE] = [1, 2, 3];

const REPORT_PAGE = barePage(
  '举报',
  `<p>遇到下面这些情况，请告诉我们。平台会在一个工作日内核实，并为您保密。</p>
  <ul>
    <li>要求私下转账，或绕开平台交易</li>
    <li>辱骂、骚扰，或发布广告</li>
    <li>冒用他人的身份或作品</li>
    <li>泄露您的住址、电话等个人信息</li>
  </ul>
  <h2>如何举报</h2>
  <p>请保留聊天截图，致电举报专线，说明群名称和对方的昵称。</p>
  <button onclick='_APP_ACTION_callPhone.postMessage(JSON.stringify({ phone: "4008001234" }))'>拨打举报专线</button>`,
);

/**
 * Turns `brask_1001` into 1001. An id with no number in it, such as `administrator`, gives `NaN`,
 * which `===` matches with nothing.
 */
const idOf = (tid: string) => Number(tid.replace('brask_', ''));

/** The members of group chats with their profiles. Staff members and relatives can leave a group. */
export default function groupMembers(world: World) {
  const { api, accounts, im, server, store } = world;
  const people = new People(world);
  const groups = store.open('chat_groups', chatGroupSeed);
  const houses = new Houses(store);
  // An unknown group counts as empty, so membership tests on it fail instead of throwing.
  const tidsIn = (imGroupId: string) => im.book.group(imGroupId)?.members.map(it => it.userID) ?? [];

  /** Finds the group that the call names. Refuses a caller who is not in the group. */
  function groupOf(call: Call) {
    const id = call.int('group');
    // An id that is not stored is read as a customer service chat. Subtracting the id of
    // `serviceLine(0)` recovers the argument: if that id were 5000, 5007 would lead to
    // `serviceLine(7)`.
    const group = groups.find(it => it.id === id) ?? serviceLine(id - serviceLine(0).id);
    // The owner passes without being a listed member, since the group may not exist in the chat
    // book yet.
    const isIn = group.userId === call.user.id || tidsIn(group.imGroupId).includes(call.user.tid);
    return isIn ? group : fail(404, '您不在该群');
  }

  function placeOf(userId: number, group: ChatGroup) {
    if (userId === group.userId)
      return { type: OWNER, relativeRelationType: 0, relativeRelationName: '业主' };
    // Only houses of the group's owner count, and the first one that lists the user decides. Its
    // `relations` are keyed by user id.
    const house = houses.all.find(it => it.braskId === group.userId && it.relatives.includes(userId));
    const relation = RELATION_TYPES.find(it => it.type === house?.relations?.[userId]);
    // Whoever has no known relation to the owner counts as service, including a listed relative
    // without a relation type.
    if (!relation) return { type: SERVICE };
    return { type: RELATIVE, relativeRelationType: relation.type, relativeRelationName: relation.name };
  }

  api.get(
    'chatGroupMember/:group/getGroupMember',
    (call): Json<GroupMemberResEntity & SelectMemberResEntity>[] => {
      // The customer comes first in the list, and the `Set` drops the second copy if the group
      // already has them as a member.
      const group = groupOf(call);
      // Adds the customer, because a chat with the customer service may have no group yet.
      return [...new Set([`brask_${group.userId}`, ...tidsIn(group.imGroupId)])].map(tid => {
        const id = idOf(tid);
        const person = people.find(id);
        const place = placeOf(id, group);
        // `personName` is the relation for the owner and relatives, and the first role's name for
        // the others, for whom `placeOf` returns no relation.
        return {
          id,
          tid,
          userId: id,
          userName: person?.name,
          nickName: person?.name,
          headImg: person?.avatar,
          personName: place.relativeRelationName ?? person?.roles[0]?.typeName,
          chatGroupId: group.id,
          imChatGroupId: group.imGroupId,
          ...place,
        };
      });
    },
  );

  api.get('chatGroupMember/:group/:tid/info', (call): Json<GroupMemberInfoResEntity> => {
    const [group, tid] = [call.text('group'), call.text('tid')];
    // With `personal` in place of a group id there is no membership to check.
    if (group !== 'personal' && !tidsIn(group).includes(call.user.tid)) fail(404, '您不在该群');
    const { name, avatar, intro, roles } = people.find(idOf(tid)) ?? fail(404, '用户不存在');
    const account = accounts.all.find(it => it.tid === tid);
    // The lookbehind keeps the first three digits and masks the next four: 13812345678 becomes
    // 138****5678. Without a phone number, the chat id is shown. Only the first role carries the
    // intro.
    return {
      tid,
      nickName: name,
      avatar,
      account: account?.phone?.replace(/(?<=^\d{3})\d{4}/, '****') ?? tid,
      customerRole: !roles.length,
      employeeRole: roles.length > 0,
      roles: roles.map(({ typeName }, index) => ({ jobName: typeName, intro: index ? null : intro })),
    };
  });

  api.delete('chatGroupMember/:group/exit', call => {
    const group = groupOf(call);
    if (group.userId === call.user.id) fail(403, '业主不能退出群组');
    im.quit(call.user.tid, group.imGroupId);
  });

  server.get('/static/construction-quotation/prosecute.html', (_, reply) =>
    reply.type('text/html').send(REPORT_PAGE),
  );
}
