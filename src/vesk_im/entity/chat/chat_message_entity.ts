import type { MessageEntity } from '@/easy_im/entity/message_entity';

import { c2cId, groupId } from '../../utils/conversation_ids';

/** One row of a chat. */
export class ChatMessageEntity {
  /** Names a row that the app has put in itself, before the message had an id. */
  uuid: string | null;
  messageEntity: MessageEntity;
  isVoicePlaying = false;
  /** Its file is on the way to the storage, which may take as long as it likes. */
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
