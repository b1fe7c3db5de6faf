/*
 * Reads, adds and withdraws messages in the chat book that `im` holds. The handlers get their chat
 * through `chatOf`, which checks access before any message is looked up. Reading and withdrawing
 * work on the same message objects, so a withdrawn message drops out of later pages through its
 * `isRevoked` flag.
 */
import { MessageElemTypeEnum as NodeType } from '@/easy_im/entity/message_node';

import type { Account } from '../../accounts';
import { fail } from '../../call';
import { now } from '../../clock';
import { Chat } from '../../im/chat_book';
import { showStored } from '../../im/stored_messages';
import type { Node } from '../../im/types';
import { serviceGroupId } from '../../seed/chat/chats';
import type { World } from '../../world';

const WITHDRAW_SECONDS = 120;

/** The platform's own history of group chats. A chat with the customer service has one even while it has no group. */
export default function chatHistory({ api, im }: World) {
  const { book } = im;
  const seconds = () => Math.floor(now() / 1000);

  function chatOf({ tid }: Account, groupID: string) {
    const isMember = book.group(groupID)?.members.some(it => it.userID === tid);
    if (!isMember && groupID !== serviceGroupId(tid)) fail(403, '您不在该群');
    return new Chat(tid, `group_${groupID}`);
  }

  api.get('chatGroupMsg/getByQuery', call => {
    const chat = chatOf(call.user, call.text('imChatGroupId'));
    // An empty `req` becomes 0 and then `Infinity`, which means no upper limit. A `req` of 40 lets
    // through seq 39 and lower.
    const before = Number(call.text('req', '')) || Infinity;
    // Filtering comes before slicing, so hidden messages don't use up `msgNum`. With seqs 1 to 5,
    // 4 withdrawn and `msgNum` 2, the slice keeps 3 and 5, and the result is 5, 3.
    return book
      .messages(chat)
      .filter(it => it.seq < before && !it.isRevoked && it.node.nodeType !== NodeType.GroupTips)
      .slice(-call.int('msgNum'))
      .reverse()
      .map(it => showStored(book, chat, it));
  });

  api.post('butler/chatGroup/saveMessage', call => {
    const chat = chatOf(call.user, call.text('groupId'));
    if (book.group(chat.groupID)) fail(3704, '客服群已创建');
    const node = call.body.data as Node | null;
    if (!node?.nodeType) fail(400, '参数错误: data');
    return im.storeInServiceChat(call.user.tid, call.user.tid, node).seq;
  });

  api.post('chatGroupMsg/revoke', call => {
    const groupID = call.text('imChatGroupId', null);
    // The platform stores no history of chats between two people.
    if (groupID === null) return;
    const seq = call.int('msgReq');
    const message = book.messages(chatOf(call.user, groupID)).find(it => it.seq === seq);
    // An unknown seq gives `undefined`, which differs from the caller's id too, so missing
    // messages and those of others get the same answer.
    if (message?.sender !== call.user.tid) fail(404, '消息不存在');
    // Comes before the time check, so repeating a withdrawal succeeds even after the limit.
    if (message.isRevoked) return;
    if (seconds() - message.timestamp > WITHDRAW_SECONDS) fail(400, '消息已超过可撤回的时间');
    if (book.group(groupID)) im.revoke(call.user.tid, message.msgID);
    else message.isRevoked = true;
  });
}
