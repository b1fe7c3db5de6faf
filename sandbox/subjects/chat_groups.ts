/*
 * Answers the chat lists of customers and staff, and checks that a person exists before a single
 * chat. A stored group holds the business side, while its texts and members are read from
 * `im.book` by `imGroupId` at each request. The service line of an account is computed, not
 * stored. Both lists filter their groups first and then send them through `show`.
 */
import type {
  ChatGroupBusinessDTOEntity,
  ConversationResEntity,
  ConversationServiceResEntity,
} from '@/vesk_im/entity/chat_group_entities';
import type { Json } from '@/vesk_base/entity/record';

import type { Account } from '../accounts';
import { fail } from '../call';
import { now } from '../clock';
import { type ChatGroup, chatGroupSeed } from '../seed/chat_groups';
import { serviceGroup } from '../seed/chats';
import type { World } from '../world';

/** Of a member: the customer, and everybody on the service's side. */
const OWNER = 1;
const SERVICE = 3;

/** The groups in which the platform serves its customers. */
export default function chatGroups({ api, accounts, im, store }: World) {
  const groups = store.open('chat_groups', chatGroupSeed);

  /** Everybody has a line to the customer service, also before the first word in it. */
  const serviceLine = ({ id, tid }: Account): ChatGroup => ({
    id: 10_000 + id,
    imGroupId: serviceGroup(tid, 0).groupID,
    name: '在线客服',
    businessType: 2,
    businessId: id,
    status: 1,
    serveStatus: 1,
    userId: id,
    createTime: 1_700_000_000_000,
  });

  // Joins a group with its IM counterpart. When the book has no such group, the texts stay
  // undefined and the member list is empty, so the entry is still shown.
  const show = (group: ChatGroup): Json<ChatGroupBusinessDTOEntity> => {
    const imGroup = im.book.group(group.imGroupId);
    return {
      ...group,
      introduction: imGroup?.introduction,
      notification: imGroup?.notification,
      faceUrl: imGroup?.faceUrl,
      unWorked: false,
      currentTime: now(),
      groupMemberList: (imGroup?.members ?? []).map(({ userID, joinTime }) => {
        const person = im.book.person(userID);
        // `brask_1042` becomes 1042, which can be compared with `group.userId`. Any other text
        // gives NaN, which equals no id, so such a member counts as SERVICE.
        const id = Number(userID.replace('brask_', ''));
        return {
          tid: userID,
          userId: id,
          imChatGroupId: group.imGroupId,
          chatGroupId: group.id,
          nickName: person?.nickName,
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
    // The service line comes first and skips the membership test, so even a user without any group
    // gets one entry, unless `businessType` filters it out.
    const own = [serviceLine(call.user), ...groups.filter(isMember)];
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

  /** What the staff's app lists: one entry for each service. */
  api.post('designer/chatGroup/list', (call): Json<ConversationServiceResEntity>[] => {
    // Null means that no restriction was sent, whereas an empty list lets no group through.
    const ids = (call.body.imGroupIdList ?? null) as string[] | null;
    const keyword = call.text('keyWord', null);
    // Service lines of all accounts are candidates here; the membership filter below leaves the
    // caller those whose IM group he belongs to.
    return [...accounts.all.map(serviceLine), ...groups]
      .filter(it => ids === null || ids.includes(it.imGroupId))
      .filter(it => keyword === null || it.name.includes(keyword))
      .filter(it => im.book.group(it.imGroupId)?.members.some(member => member.userID === call.user.tid))
      .map(it => ({
        chatGroupBusinessDTO: show(it),
        serveName: it.name,
        status: it.serveStatus,
        unReplyTime: 0,
      }));
  });

  api.post('chatSingle/createChat', call => {
    // The lookup is the whole work: an unknown person gives 404, and nothing is stored for a known
    // one.
    if (!im.book.person(`brask_${call.text('targetBraskId')}`)) fail(404, '用户不存在');
  });
}
