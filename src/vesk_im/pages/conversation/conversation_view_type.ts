/*
 * Decides which rows a list gets and builds the single row that stands for all private chats. The
 * result is not in its final order: the view model sorts it afterwards, which is why the folded
 * row needs a last message.
 */
import { ConversationEntity, ConversationTypeEnum } from '@/easy_im/entity/conversation_entity';

import { ChatConversationEntity } from '../../entity/chat/chat_conversation_entity';
import { lastMessageOf } from '../../utils/im/unsent_messages';
import { isPersonTid } from '../../utils/person_ids';

/** How a list shows the private chats. */
export enum ConversationViewType {
  /** Among the other chats. */
  normal = 'ConversationViewType.normal',
  /** Only the private chats. */
  privateChat = 'ConversationViewType.privateChat',
  /** Folded into one row. */
  polymerization = 'ConversationViewType.polymerization',
}

/**
 * Serves as the user id of the folded row, which no real chat may share.
 */
const FOLDER = 'privateChatPolymerization';

/**
 * Being a chat with one sender is not enough: notices, such as those from administrator, stay rows
 * of their own.
 */
const isPrivateChat = (row: ChatConversationEntity) =>
  row.isC2C && isPersonTid(row.conversation?.userID ?? '');

/** The rows that a list shows, as a new array. */
export function handleConversations(rows: readonly ChatConversationEntity[], viewType: ConversationViewType) {
  if (viewType === ConversationViewType.normal) return [...rows];
  const privateChats = rows.filter(isPrivateChat);
  if (viewType === ConversationViewType.privateChat) return privateChats;
  const others = rows.filter(it => !isPrivateChat(it));
  // Without private chats there is no folded row, rather than an empty one.
  if (privateChats.length) others.push(folderOf(privateChats));
  return others;
}

function folderOf(rows: readonly ChatConversationEntity[]): ChatConversationEntity {
  const folder = ConversationEntity.fromJson({ type: ConversationTypeEnum.C2C, userID: FOLDER });
  let unreadCount = 0;
  for (const { conversation } of rows) {
    unreadCount += conversation?.unreadCount ?? 0;
    const message = lastMessageOf(conversation);
    // Keeps the newest message in whatever order the rows come: 20 and then 40 gives 40. A missing
    // time counts as 0, and on a tie the first message stays.
    if (message && (!folder.lastMessage || (folder.lastMessage.timestamp ?? 0) < (message.timestamp ?? 0)))
      folder.lastMessage = message;
  }
  folder.unreadCount = unreadCount;
  return Object.assign(new ChatConversationEntity(), { userId: FOLDER, conversation: folder });
}
