import { MessageEntity, MessageStatusEnum } from '@/easy_im/entity/message_entity';
import { CustomMessageNode, MessageElemTypeEnum, TextMessageNode } from '@/easy_im/entity/message_node';

import {
  CusMsgImAudioEntity,
  CusMsgImFileEntity,
  CusMsgImImgEntity,
  CusMsgImVideoEntity,
} from '../../../entity/chat/custom_message_entities';
import type {
  CustomMessage,
  HistoryMsgResEntity,
  MessageNodeList,
} from '../../../entity/chat/history_msg_res_entity';
import { imContext } from '../../../im_context';
import { PLATFORM, tidOf } from '../../../utils/person_ids';

/** A message that the platform has stored, in the form of the message service. */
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
  const { fileUrl, fileSize, fileName } = node;
  switch (node.messageNodeEnum) {
    case 'IMG':
      return CusMsgImImgEntity.fromJson({
        type: 'img_message',
        fileUrl: node.imgUrl,
        width: node.imgWidth,
        height: node.imgHeight,
      });
    case 'VIDEO':
      return CusMsgImVideoEntity.fromJson({
        type: 'video_message',
        fileUrl: node.videoUrl,
        thumbnailUrl: node.thumbUrl,
        fileSize,
        fileName,
      });
    case 'FILE':
      return CusMsgImFileEntity.fromJson({ type: 'file_message', fileUrl, fileSize, fileName });
    case 'SOUND':
      return CusMsgImAudioEntity.fromJson({
        type: 'sound_message',
        soundUrl: node.soundUrl,
        fileSize: node.soundSize,
        soundSceond: node.soundSecond,
      });
    default:
      return null;
  }
}

function customContent(message: CustomMessage) {
  const { type, fileUrl, fileSize, localUrl, fileName, soundUrl, soundSize, soundSceond } = message;
  switch (type) {
    case 'img_message':
      return CusMsgImImgEntity.fromJson(message);
    case 'video_message':
      return CusMsgImVideoEntity.fromJson(message);
    case 'file_message':
      return CusMsgImFileEntity.fromJson({ type, fileUrl, fileSize, localUrl, fileName });
    case 'sound_message':
      return CusMsgImAudioEntity.fromJson({ type, soundUrl, fileSize: soundSize, soundSceond });
    default:
      return message;
  }
}
