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

/** The accounts that send notices to customers. */
const CUSTOMER_NOTICES = [PLATFORM, 'commentAndReply', 'collectionAndLike'];
const STAFF_NOTICES = ['serveGrabOrder', 'intentionUser'];

const unreadOf = ({ conversation }: ChatConversationEntity) => conversation?.unreadCount ?? 0;

export const countUnread = (rows: readonly ChatConversationEntity[]) =>
  rows.reduce((sum, row) => sum + unreadOf(row), 0);

export const ofType = (rows: readonly ChatConversationEntity[], type: BusinessType) =>
  rows.filter(it => it.businessType === type);

/** The technical accounts of live rooms, with which no user chats. */
export const isLiveAccount = (userID: string | null) => /^(anchor|onlineUniversal)/.test(userID ?? '');

/** Whether a new chat can appear in a customer's list, so that the list has to be loaded again. */
export const isShownToCustomer = ({ userID }: ConversationEntity) =>
  !isLiveAccount(userID) && !STAFF_NOTICES.includes(userID ?? '');

const isListedForCustomer = (userID: string) => isPersonTid(userID) || CUSTOMER_NOTICES.includes(userID);

/** Leaves out items without an id. For a duplicate id, the first item counts. */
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

/** The rows of a customer's groups. A group that the customer has left gets no `conversation`. */
export function customerGroupRows(
  groups: readonly ChatGroupBusinessDTOEntity[],
  { conversations, joinedGroups }: SdkChats,
): ChatConversationEntity[] {
  const joined = byId(joinedGroups, it => it.groupID);
  const known = byId(conversations, it => it.groupID);
  return groups.map(group => {
    // The fields have the same names in both records. `fromJson` ignores the others.
    const row = ChatConversationEntity.fromJson(group);
    const info = joined.get(row.imGroupId ?? '');
    if (info) row.conversation = known.get(row.imGroupId!) ?? emptyGroupConversation(info);
    return row;
  });
}

/** All rows of a customer: groups, notices, then the chats that only the SDK knows. */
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
    // If the server lists a chat twice, only the first row gets the conversation, so that unread messages count once.
    row.conversation = (!listed.has(chatId ?? '') && conversation) || emptyPersonConversation(row);
    if (chatId) listed.add(chatId);
    rows.push(row);
  }
  for (const [userID, conversation] of people)
    if (isListedForCustomer(userID) && !listed.has(userID)) rows.push(conversationRow(conversation));
  return rows;
}

/** The rows of the staff's private chats. */
export const staffPersonRows = (conversations: readonly ConversationEntity[]) =>
  conversations.filter(({ userID }) => userID && !isLiveAccount(userID)).map(conversationRow);

/** The rows of the staff's services. Leaves out services whose group has no conversation. */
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

/** A placeholder for a chat without messages, which the SDK does not know yet. */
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
