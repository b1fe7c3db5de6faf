import type { ConversationEntity } from '@/easy_im/entity/conversation_entity';
import { MessageEntity, MessageStatusEnum } from '@/easy_im/entity/message_entity';
import { LogUtil } from '@/platform/log_util';
import { SpUtil } from '@/vesk_base/utils/sp_util';
import { VeskApplication } from '@/vesk_base/vesk_application';

import { ConversationListRefreshEvent } from '../../event/conversation_event';
import { keepUnsentFile } from '../../pages/chat/model/unsent_file';

type Messages = readonly MessageEntity[];

const keyOf = (conversationID: string | null) => `im_unsent_${conversationID}`;

/** The unsent messages of each chat, by conversation id. */
const cache = new Map<string | null, Messages>();

/** The messages of a chat that have not reached the server, newest first. They are stored across restarts. */
export function loadUnsent(conversationID: string | null): Messages {
  let messages = cache.get(conversationID);
  if (!messages) {
    // A message that was being sent when the app was closed has failed.
    messages = SpUtil.getObjList(keyOf(conversationID), it =>
      Object.assign(MessageEntity.fromJson(it), { status: MessageStatusEnum.SendFail }),
    );
    cache.set(conversationID, messages);
    for (const it of messages) void keepFile(it, conversationID);
  }
  return messages;
}

/** Moves the file of an unsent message out of the cache folder: the app may have been closed before it could do so. */
async function keepFile(message: MessageEntity, conversationID: string | null) {
  const hasMoved = await keepUnsentFile(message).catch(error => LogUtil.e(error));
  if (hasMoved) storeUnsent(conversationID, loadUnsent(conversationID));
}

export function storeUnsent(conversationID: string | null, messages: Messages) {
  if (!messages.length && !loadUnsent(conversationID).length) return;
  cache.set(conversationID, messages);
  if (messages.length) void SpUtil.putObjectList(keyOf(conversationID), [...messages]);
  else void SpUtil.remove(keyOf(conversationID));
  VeskApplication.eventBus.fire(new ConversationListRefreshEvent());
}

/** Called at logout, which also clears the storage. */
export const forgetUnsent = () => cache.clear();

/** The last message for the list of chats, including unsent ones, which the message service does not know. */
export function lastMessageOf(conversation: ConversationEntity | null): MessageEntity | null {
  if (!conversation) return null;
  const { conversationID, lastMessage } = conversation;
  const unsent = conversationID ? loadUnsent(conversationID)[0] : null;
  return unsent && (unsent.timestamp ?? 0) >= (lastMessage?.timestamp ?? 0) ? unsent : lastMessage;
}
