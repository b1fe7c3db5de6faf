/*
 * Turns a chat message into one flat row. The sender's name, picture and the message's numbers
 * come from the chat book's view of it, and the node decides the content fields that are merged
 * in.
 */
import { MessageElemTypeEnum as NodeType } from '@/easy_im/entity/message_node';
import type { Json } from '@/vesk_base/entity/record';
import type { HistoryMsgResEntity } from '@/vesk_im/entity/chat/history_msg_res_entity';

import type { Chat, ChatBook } from './chat_book';
import type { Message, Node } from './types';

type Row = Json<HistoryMsgResEntity>;

/** Converts a message of a group to the format in which the platform stores it. */
export function showStored(book: ChatBook, chat: Chat, message: Message): Row {
  const { msgID, note, seq, timestamp, nickName, faceUrl } = book.showMessage(chat, message);
  // "brask_2001" becomes 2001; a sender without a numeric id, such as "administrator", becomes 0.
  const identifier = Number(message.sender.replace('brask_', '')) || 0;
  return {
    msgId: msgID,
    note,
    sender: identifier,
    seq,
    sessionId: chat.groupID,
    timestamp,
    userInfo: { identifier, nickName, faceUrl },
    ...contentOf(message.node),
  };
}

function contentOf(node: Node): Row {
  // Any node with a `content` field counts as text, whatever its `nodeType` says.
  if ('content' in node) return { messageNodeList: [{ messageNodeEnum: 'TEXT', content: node.content }] };
  if (node.nodeType === NodeType.Sound && 'duration' in node)
    return {
      messageNodeList: [{ messageNodeEnum: 'SOUND', soundUrl: node.url, soundSecond: node.duration }],
    };
  // All remaining kinds end up here as custom messages, with null if they carry no `data`.
  return {
    messageNodeList: [{ messageNodeEnum: 'CUSTOM' }],
    customMessage: 'data' in node ? parse(node.data) : null,
  };
}

/**
 * Malformed JSON yields null instead of an exception, so the message still gets a row.
 */
function parse(data: string | null | undefined) {
  try {
    return JSON.parse(data ?? '') as Row['customMessage'];
  } catch {
    return null;
  }
}
