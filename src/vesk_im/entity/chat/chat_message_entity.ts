import type { MessageEntity } from '@/easy_im/entity/message_entity';

import { c2cId, groupId } from '../../utils/conversation_ids';

/** One row of a chat. */
export class ChatMessageEntity {
  /** The id of an optimistic message, which has no `msgID` yet. */
  uuid: string | null;
  messageEntity: MessageEntity;
  isVoicePlaying = false;
  /** True while the message's file is being uploaded. The timeout for sending starts only afterwards. */
  isUploading = false;

  constructor({ uuid = null, messageEntity }: { uuid?: string | null; messageEntity: MessageEntity }) {
    this.uuid = uuid;
    this.messageEntity = messageEntity;
  }

  get conversationID() {
    const { userID, groupID } = this.messageEntity;
    return userID === null ? groupId(groupID) : c2cId(userID);
  }
}
