import { MessageEntity, MessageStatusEnum } from '@/easy_im/entity/message_entity';
import { type MessageNode, TextMessageNode } from '@/easy_im/entity/message_node';

import { UuidUtil } from '@/vesk_base/utils/uuid_util';
import { ChatMessageEntity } from '../../../entity/chat/chat_message_entity';
import { imContext } from '../../../im_context';
import { PLATFORM } from '../../../utils/person_ids';
import type { ChatArg } from '../routes';
import { kindOf, nameOfKind } from './message_kinds';

export interface EchoOptions {
  /** False: the message is only shown on this phone, and not sent. */
  needSend?: boolean;
  /** False: the message looks as if the platform had sent it. */
  self?: boolean;
  seq?: number | null;
  isUploading?: boolean;
}

/** Creates an optimistic message. Its `uuid` serves as the message id until the IM SDK assigns one. */
export function makeEcho(
  node: MessageNode,
  { userID, groupID }: ChatArg,
  { needSend = true, self = true, seq, isUploading = false }: EchoOptions,
) {
  const uuid = UuidUtil.getUUid();
  const message = MessageEntity.fromJson({
    msgID: uuid,
    timestamp: Math.floor(Date.now() / 1000),
    ...(self
      ? { sender: imContext.tid, nickName: imContext.nickName, faceUrl: imContext.faceUrl }
      : { sender: PLATFORM, nickName: PLATFORM }),
    userID,
    groupID,
    status: needSend ? MessageStatusEnum.Sending : MessageStatusEnum.SendSucc,
    elemType: node.nodeType,
    self,
    read: true,
    peerRead: false,
    seq,
  });
  message.node = node;
  message.note = noteOf(message);
  return Object.assign(new ChatMessageEntity({ uuid, messageEntity: message }), { isUploading });
}

/** The IM SDK's id of a message; null if the SDK has never accepted it. */
export const sdkIdOf = ({ uuid, messageEntity: { msgID } }: ChatMessageEntity) =>
  msgID && msgID !== uuid ? msgID : null;

/** A React key that stays the same when an optimistic message gets its id. */
export const keyOf = ({ uuid, messageEntity: { msgID, seq } }: ChatMessageEntity) =>
  uuid ?? (msgID || `seq ${seq}`);

function noteOf(message: MessageEntity) {
  if (message.node instanceof TextMessageNode) return message.node.content;
  const kind = kindOf(message);
  return kind ? `[${nameOfKind(kind) ?? '自定义消息类型'}]` : '';
}
