/*
 * Turns a tapped row into a navigation. Unusable rows end in a toast; the others go to the folder
 * page, a notice page or the chat page, with the parameters that page needs.
 */
import { ConversationTypeEnum } from '@/easy_im/entity/conversation_entity';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { groupArg } from '../../chat_jumps';
import { BusinessType } from '../../config/vesk_im_config';
import type { ChatConversationEntity } from '../../entity/chat/chat_conversation_entity';
import { imContext } from '../../im_context';
import { CustomerChatGioManager } from '../../utils/customer_chat_gio_manager';
import { PLATFORM } from '../../utils/person_ids';
import type { FolderRoute } from './routes';

/**
 * Maps the sender id of each kind of notice to its page. `as const` keeps the paths as literal
 * types instead of plain strings.
 */
const NOTICE_PAGES = new Map([
  [PLATFORM, '/im/chatSystem'],
  ['commentAndReply', 'im/chatCommentAndReply'],
  ['collectionAndLike', 'im/chatLikeAndCollection'],
  ['serveGrabOrder', 'im/chatServeGrabOrder'],
  ['intentionUser', 'im/chatIntentionUser'],
] as const);

/**
 * A row needs at least one id. A missing conversation is fine, as a group may be opened before its
 * first one exists, but a conversation of another type is refused.
 */
const isOpenable = ({ userId, imGroupId, conversation }: ChatConversationEntity) =>
  (userId !== null || imGroupId !== null) &&
  (!conversation ||
    conversation.type === ConversationTypeEnum.C2C ||
    conversation.type === ConversationTypeEnum.Group);

/** Opens the page of a row: a chat, or a list of notices. `folder` is the page for the row of the private chats. */
export function openConversation(row: ChatConversationEntity, folder?: FolderRoute) {
  // The folder check must precede `isC2C`, because the folded row is itself built as a C2C
  // conversation and would otherwise open as a chat with a person.
  if (!isOpenable(row)) ToastUtil.showNegativeToast('进入失败，请重新登录');
  else if (folder && row.isPrivateChatPolymerization) void NavigatorUtils.push(folder);
  else if (row.isC2C) openPerson(row);
  else openGroup(row);
}

function openPerson({ userId, showName }: ChatConversationEntity) {
  // Returns at the first match, so a notice sender never opens a chat page as well.
  for (const [conversationId, page] of NOTICE_PAGES)
    if (conversationId === userId)
      return void NavigatorUtils.push(page, { params: { showName, conversationId } });
  void NavigatorUtils.push('/im/chat', {
    params: { userID: userId, showName, hasConversation: true, canSendMessage: true },
  });
}

function openGroup(row: ChatConversationEntity) {
  const { businessType, systemUserId, customerType } = row;
  if (imContext.isUserApp && businessType === BusinessType.customerService)
    CustomerChatGioManager.immConsult({ serviceSource: '会话列表-在线客服' });
  // The staff can write in any group; for customers the row decides, and a group with status 2,
  // for instance, is read-only.
  const canSendMessage = imContext.isServiceApp || row.canSendMessage;
  // The fields after the spread win over any of the same name from `groupArg`.
  void NavigatorUtils.push('/im/chat', {
    params: { ...groupArg(row), canSendMessage, systemUserId, customerType },
  });
}
