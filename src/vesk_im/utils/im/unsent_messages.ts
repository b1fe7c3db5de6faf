import type { ConversationEntity } from '@/easy_im/entity/conversation_entity';
import { MessageEntity, MessageStatusEnum } from '@/easy_im/entity/message_entity';
import { LogUtil } from '@/platform/log_util';
import { SpUtil } from '@/vesk_base/utils/sp_util';
import { VeskApplication } from '@/vesk_base/vesk_application';

import { ConversationListRefreshEvent } from '../../event/conversation_event';
import { keepUnsentFile } from '../../pages/chat/model/unsent_file';

type Messages = readonly MessageEntity[];

const keyOf = (conversationID: string | null) => `im_unsent_${conversationID}`;

/** By the ids of their chats. */
const known = new Map<string | null, Messages>();

/** What the user has said in a chat and no server has taken yet, newest first. It outlives the app. */
export function unsentIn(conversationID: string | null): Messages {
  let messages = known.get(conversationID);
  if (!messages) {
    // Whatever was on its way when the app ended has not arrived.
    messages = SpUtil.getObjList(keyOf(conversationID), it =>
      Object.assign(MessageEntity.fromJson(it), { status: MessageStatusEnum.SendFail }),
    );
    known.set(conversationID, messages);
    for (const it of messages) void keepFile(it, conversationID);
  }
  return messages;
}

/** Nobody has brought it into safety when the app ended in the middle of its upload. */
async function keepFile(message: MessageEntity, conversationID: string | null) {
  const isElsewhere = await keepUnsentFile(message).catch(error => LogUtil.e(error));
  if (isElsewhere) keepUnsent(conversationID, unsentIn(conversationID));
}

export function keepUnsent(conversationID: string | null, messages: Messages) {
  if (!messages.length && !unsentIn(conversationID).length) return;
  known.set(conversationID, messages);
  if (messages.length) void SpUtil.putObjectList(keyOf(conversationID), [...messages]);
  else void SpUtil.remove(keyOf(conversationID));
  VeskApplication.eventBus.fire(new ConversationListRefreshEvent());
}

/** For the end of a session, which empties the storage too. */
export const forgetUnsent = () => known.clear();

/** The message that a list shows of a chat; the message service knows nothing of what has not reached it. */
export function lastMessageOf(conversation: ConversationEntity | null): MessageEntity | null {
  if (!conversation) return null;
  const { conversationID, lastMessage } = conversation;
  const unsent = conversationID ? unsentIn(conversationID)[0] : null;
  return unsent && (unsent.timestamp ?? 0) >= (lastMessage?.timestamp ?? 0) ? unsent : lastMessage;
}
