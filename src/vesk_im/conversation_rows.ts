import { ConversationEntity, ConversationTypeEnum } from '@/easy_im/entity/conversation_entity';
import type { GroupInfoEntity } from '@/easy_im/entity/group_entity';

import type { BusinessType } from './config/vesk_im_config';
import { ChatConversationEntity } from './entity/chat/chat_conversation_entity';
import type {
  ChatGroupBusinessDTOEntity,
  ConversationResEntity,
  ConversationServiceResEntity,
} from './entity/chat/chat_group_entities';
import { c2cId, groupId } from './utils/conversation_ids';
import { isPersonTid, PLATFORM } from './utils/person_ids';

/** The accounts that tell a customer something. */
const CUSTOMER_NOTICES = [PLATFORM, 'commentAndReply', 'collectionAndLike'];
const STAFF_NOTICES = ['serveGrabOrder', 'intentionUser'];

const unreadOf = ({ conversation }: ChatConversationEntity) => conversation?.unreadCount ?? 0;

export const countUnread = (rows: readonly ChatConversationEntity[]) =>
  rows.reduce((sum, row) => sum + unreadOf(row), 0);

export const ofType = (rows: readonly ChatConversationEntity[], type: BusinessType) =>
  rows.filter(it => it.businessType === type);

/** The accounts behind the live rooms; nobody chats with them. */
export const isLiveAccount = (userID: string | null) => /^(anchor|onlineUniversal)/.test(userID ?? '');

/** Whether a new chat changes anything for a customer. */
export const isShownToCustomer = ({ userID }: ConversationEntity) =>
  !isLiveAccount(userID) && !STAFF_NOTICES.includes(userID ?? '');

const isListedForCustomer = (userID: string) => isPersonTid(userID) || CUSTOMER_NOTICES.includes(userID);

/** Absent ids belong together with nothing. */
export function byId<T>(items: readonly T[], idOf: (item: T) => string | null): Map<string, T> {
  const found = new Map<string, T>();
  for (const item of items) {
    const id = idOf(item);
    if (id && !found.has(id)) found.set(id, item);
  }
  return found;
}

export interface SdkChats {
  conversations: readonly ConversationEntity[];
  joinedGroups: readonly GroupInfoEntity[];
}

/** The customer's groups, each with its conversation when she is in the group. */
export function customerGroupRows(
  groups: readonly ChatGroupBusinessDTOEntity[],
  { conversations, joinedGroups }: SdkChats,
): ChatConversationEntity[] {
  const joined = byId(joinedGroups, it => it.groupID);
  const known = byId(conversations, it => it.groupID);
  return groups.map(group => {
    // Their fields have the same names, and what is no field of a row is left out.
    const row = ChatConversationEntity.fromJson(group);
    const info = joined.get(row.imGroupId ?? '');
    if (info) row.conversation = known.get(row.imGroupId!) ?? emptyGroupConversation(info);
    return row;
  });
}

/** All rows of a customer: groups, notices, and then the people whom the platform does not name. */
export function customerRows(
  { chatGroupBusinessDTOList, notice }: ConversationResEntity,
  sdk: SdkChats,
): ChatConversationEntity[] {
  const rows = customerGroupRows(chatGroupBusinessDTOList ?? [], sdk);
  const people = byId(sdk.conversations, it => it.userID);
  const listed = new Set<string>();
  for (const { chatId, chatName, chatFaceUrl } of notice ?? []) {
    const row = personRow(chatId, chatName, chatFaceUrl);
    const conversation = chatId && isListedForCustomer(chatId) ? people.get(chatId) : null;
    // A chat belongs to one row, even if the platform names it twice.
    row.conversation = (!listed.has(chatId ?? '') && conversation) || emptyPersonConversation(row);
    if (chatId) listed.add(chatId);
    rows.push(row);
  }
  for (const [userID, conversation] of people)
    if (isListedForCustomer(userID) && !listed.has(userID)) rows.push(conversationRow(conversation));
  return rows;
}

/** The rows of the staff's people. */
export const staffPersonRows = (conversations: readonly ConversationEntity[]) =>
  conversations.filter(({ userID }) => userID && !isLiveAccount(userID)).map(conversationRow);

/** The rows of the staff's services, of those groups that have a conversation. */
export function staffServiceRows(
  services: readonly ConversationServiceResEntity[],
  { conversations, joinedGroups }: SdkChats,
): ChatConversationEntity[] {
  const joined = byId(joinedGroups, it => it.groupID);
  const known = byId(conversations, it => it.groupID);
  return services.flatMap(service => {
    const id = service.chatGroupBusinessDTO?.imGroupId ?? '';
    const conversation = known.get(id);
    return conversation ? serviceRow(service, conversation, joined.get(id)) : [];
  });
}

export function serviceRow(
  { chatGroupBusinessDTO, status, roomId: _, ...service }: ConversationServiceResEntity,
  conversation: ConversationEntity | null = null,
  groupInfo: GroupInfoEntity | null = null,
): ChatConversationEntity {
  const row = Object.assign(new ChatConversationEntity(), service, { outerStatus: status });
  if (chatGroupBusinessDTO) {
    const { originalStartTime, originalEndTime, faceUrl, userId, ...group } = chatGroupBusinessDTO;
    Object.assign(row, group, {
      workStartTime: originalStartTime,
      workEndTime: originalEndTime,
      groupFaceUrl: faceUrl,
      systemUserId: userId,
    });
  }
  return Object.assign(row, { conversation, groupInfo });
}

function personRow(userId: string | null, userName: string | null, faceUrl: string | null) {
  return Object.assign(new ChatConversationEntity(), { userId, userName, faceUrl });
}

function conversationRow(conversation: ConversationEntity) {
  const { userID, showName, faceUrl } = conversation;
  return Object.assign(personRow(userID, showName, faceUrl), { conversation });
}

/** For a chat in which nothing has been said yet. */
const emptyPersonConversation = ({ userId, userName, faceUrl }: ChatConversationEntity) =>
  ConversationEntity.fromJson({
    conversationID: c2cId(userId),
    type: ConversationTypeEnum.C2C,
    userID: userId,
    showName: userName,
    faceUrl,
    recvOpt: 0,
  });

const emptyGroupConversation = ({ groupID, groupName, faceUrl, groupType }: GroupInfoEntity) =>
  ConversationEntity.fromJson({
    conversationID: groupId(groupID),
    type: ConversationTypeEnum.Group,
    groupID,
    showName: groupName,
    faceUrl,
    recvOpt: 0,
    groupType,
  });
