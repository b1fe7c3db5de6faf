/*
 * Joins two sources: the stored groups, which hold the service and its customer, and the IM book,
 * which holds members and messages. `show` merges both for one group and serves both lists. The
 * first list starts from the stored groups and puts the caller's own service line in front; the
 * staff's list starts from the IM groups and finds the service for each. Apart from that own
 * service line, callers get only groups of which they are members.
 */
import type { Json } from '@/vesk_base/entity/record';
import type {
  ChatGroupBusinessDTOEntity,
  ConversationResEntity,
  ConversationServiceResEntity,
} from '@/vesk_im/entity/chat/chat_group_entities';

import { fail } from '../../call';
import { now } from '../../clock';
import { Chat } from '../../im/chat_book';
import { BEST_CUSTOMERS, type ChatGroup, chatGroupSeed, serviceLine } from '../../seed/chat/chat_groups';
import type { World } from '../../world';

/** Values of a member's `type`: the customer, or a person who works for the customer. */
const OWNER = 1;
const SERVICE = 3;

/** The group chats between customers and staff. */
export default function chatGroups({ api, im, store }: World) {
  const groups = store.open('chat_groups', chatGroupSeed);

  // Leaves out `service`, which only the staff's list returns. A group that the IM book does not
  // have is shown with no members instead of failing.
  const show = ({ service: _, ...group }: ChatGroup): Json<ChatGroupBusinessDTOEntity> => {
    const imGroup = im.book.group(group.imGroupId);
    return {
      ...group,
      introduction: imGroup?.introduction,
      notification: imGroup?.notification,
      faceUrl: imGroup?.faceUrl,
      customerType: BEST_CUSTOMERS.includes(group.userId) ? 1 : 0,
      unWorked: false,
      currentTime: now(),
      groupMemberList: (imGroup?.members ?? []).map(({ userID, joinTime }) => {
        const person = im.book.person(userID);
        // "brask_42" becomes 42, to compare with the group's `userId`. An id without such a number
        // becomes NaN and so counts as SERVICE.
        const id = Number(userID.replace('brask_', ''));
        return {
          tid: userID,
          userId: id,
          imChatGroupId: group.imGroupId,
          chatGroupId: group.id,
          nickName: person?.nickName,
          userName: person?.nickName,
          headImg: person?.faceUrl,
          type: id === group.userId ? OWNER : SERVICE,
          createTime: joinTime * 1000,
        };
      }),
    };
  };

  api.get('chatgroup/v2/list', (call): Json<ConversationResEntity> => {
    const wanted = call.int('businessType', null);
    const isMember = ({ imGroupId }: ChatGroup) =>
      im.book.group(imGroupId)?.members.some(it => it.userID === call.user.tid);
    const own = [serviceLine(call.user.id), ...groups.filter(isMember)];
    return {
      chatGroupBusinessDTOList: own
        .filter(it => wanted === null || it.businessType === wanted)
        .map(it => show(it)),
      notice: [
        { chatId: 'administrator', chatName: '系统消息' },
        { chatId: 'commentAndReply', chatName: '评论与回复' },
        { chatId: 'collectionAndLike', chatName: '获赞与收藏' },
      ],
    };
  });

  /** The time of the customer's first unanswered message, in milliseconds; 0 if there is none. */
  function unReplyTime({ imGroupId, userId }: ChatGroup) {
    const customer = `brask_${userId}`;
    // Messages of "administrator" are left out, so that a system message does not pass for an
    // answer.
    const said = im.book
      .messages(new Chat(customer, `group_${imGroupId}`))
      .filter(it => !it.isRevoked && it.sender !== 'administrator');
    // Takes the message after the last one by anybody else, which needs the oldest message first.
    // For staff, customer, customer this is index 0 + 1, the first of the two. If only the
    // customer has written, -1 + 1 gives the very first message; if staff wrote last, the index is
    // past the end and the result is 0.
    const first = said[said.findLastIndex(it => it.sender !== customer) + 1];
    return (first?.timestamp ?? 0) * 1000;
  }

  /** The list of chats in the staff's app, with one entry for each service. */
  api.post('designer/chatGroup/list', (call): Json<ConversationServiceResEntity>[] => {
    // No list means no restriction, but an empty list matches no chat at all.
    const ids = call.body.imGroupIdList ? new Set(call.body.imGroupIdList as string[]) : null;
    const keyword = call.text('keyWord', '');
    const services = new Map(groups.map(it => [it.imGroupId, it]));
    return im.book.groups.flatMap(({ groupID, introduction, members }) => {
      // The customer's id is part of a service line's group id: "trv_42_2_13" gives 42. Other
      // groups are looked up in the store, and those unknown there are skipped below.
      const customerId = /^trv_(\d+)_2_13$/.exec(groupID)?.[1];
      const group = customerId ? serviceLine(Number(customerId)) : services.get(groupID);
      if (!group || ids?.has(groupID) === false || !members.some(it => it.userID === call.user.tid))
        return [];
      // The keyword may occur in the group's name, its introduction or a member's nickname. Case
      // matters, and the default, an empty keyword, matches.
      const names = [group.name, introduction, ...members.map(it => im.book.person(it.userID)?.nickName)];
      if (!names.some(it => it?.includes(keyword))) return [];
      return {
        ...group.service,
        chatGroupBusinessDTO: show(group),
        serveName: group.name,
        status: group.serveStatus,
        unReplyTime: unReplyTime(group),
      };
    });
  });

  // Only checks that the other person exists; nothing is stored.
  api.post('chatSingle/createChat', call => {
    if (!im.book.person(`brask_${call.text('targetBraskId')}`)) fail(404, '用户不存在');
  });
}
