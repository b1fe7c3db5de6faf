import { MessageEntity, MessageStatusEnum } from '@/easy_im/entity/message_entity';
import { CustomMessageNode, MessageElemTypeEnum, TextMessageNode } from '@/easy_im/entity/message_node';

import type {
  CustomMessage as StoredMessage,
  HistoryMsgResEntity,
  MessageNodeList,
} from '../../../entity/chat/history_msg_res_entity';
import { MEDIA } from '../../../entity/chat/message_types';
import { imContext } from '../../../im_context';
import { PLATFORM, tidOf } from '../../../utils/person_ids';

/** Converts a message from the platform's server to the format of the IM SDK. */
export function serviceToMessage(row: HistoryMsgResEntity): MessageEntity {
  const { msgId, timestamp, seq, note, sessionId, userInfo, messageNodeList, customMessage } = row;
  const sender = senderOf(userInfo?.identifier ?? null);
  const first = messageNodeList?.[0];
  const isText = first?.messageNodeEnum === 'TEXT';
  const content = customMessage ? customContent(customMessage) : first && mediaContent(first);
  const message = MessageEntity.fromJson({
    msgID: msgId,
    timestamp,
    seq,
    note,
    groupID: sessionId,
    sender,
    nickName: userInfo?.nickName,
    faceUrl: userInfo?.faceUrl,
    status: MessageStatusEnum.SendSucc,
    read: true,
    peerRead: false,
    self: sender !== null && sender === imContext.tid,
    elemType: isText ? MessageElemTypeEnum.Text : MessageElemTypeEnum.Custom,
  });
  if (content) message.node = CustomMessageNode.of(JSON.stringify(content));
  else if (isText) message.node = TextMessageNode.of(first.content ?? '');
  return message;
}

function senderOf(identifier: number | string | null) {
  if (identifier === null) return null;
  const id = String(identifier);
  return id === '0' ? PLATFORM : tidOf(id);
}

function mediaContent(node: MessageNodeList) {
  const media = MEDIA.find(it => it.node === node.messageNodeEnum);
  return media && media.record.fromJson({ ...media.ofNode(node), type: media.type });
}

function customContent(message: StoredMessage) {
  const media = MEDIA.find(it => it.type === message.type);
  if (!media) return message;
  return media.record.fromJson({ ...(media.ofStored?.(message) ?? message), type: media.type });
}
