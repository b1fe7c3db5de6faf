import { ask } from '@/vesk_base/api/ask';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskLoading } from '@/vesk_base/widgets/loading/vesk_loading';

import { CreateChatApi } from './api/conversation_apis';
import { BusinessType } from './config/vesk_im_config';
import type { ChatConversationEntity } from './entity/chat/chat_conversation_entity';
import { imContext } from './im_context';
import type { ChatArg } from './pages/chat/routes';
import { knownPerson } from './utils/im/known_person';
import { bareIdOf, tidOf } from './utils/person_ids';
import { VeskIMApplication } from './vesk_im_application';

const CHAT = '/im/chat';
/** Milliseconds that the pages above an open chat take to close. */
const POP_TIME = 200;

/** What a chat can be opened with, such as a text that is sent at once. */
export type ChatStart = Pick<ChatArg, 'c2cReplyApi' | 'textData' | 'msgData' | 'floatData'>;

export interface PersonStart extends ChatStart {
  /** True: `userName` comes from another user or a web page and may be forged. The profile's name is used instead. */
  isNameClaimed?: boolean;
}

/** Opens a private chat. The platform creates it first, because the user may not write to the person otherwise. */
export async function jump2C2CConversation(
  userID: string | null,
  userName: string,
  { isNameClaimed = false, ...start }: PersonStart,
) {
  if (!userID) return ToastUtil.showNegativeToast('会话不存在');
  const tid = tidOf(userID);
  const claimed = { name: userName, faceUrl: null };
  const [{ success }, { name }] = await VeskLoading.during(
    Promise.all([
      ask(new CreateChatApi(), { targetBraskId: bareIdOf(tid) }),
      isNameClaimed ? knownPerson(tid, claimed) : claimed,
    ]),
  );
  if (!success) return;
  jump2ChatPage({ ...start, userID: tid, showName: name ?? '', hasConversation: true, canSendMessage: true });
}

export async function jump2CustomerServiceConversation(start: ChatStart) {
  const app = VeskIMApplication.instance;
  const row =
    app.customerServiceGroupList[0] ??
    (await VeskLoading.during(app.getUserGroupConversationByApi(BusinessType.customerService)))?.[0];
  if (row) jump2ChatPage({ ...groupArg(row), ...start, canSendMessage: true });
  else ToastUtil.show('进入客服会话失败，请稍后重试');
}

export async function jump2ServiceGroupConversation(groupId: string | null) {
  if (!groupId) return ToastUtil.showNegativeToast('服务群状态异常，请稍后重试');
  const groups = await VeskLoading.during(serviceGroups(groupId));
  // The failed request has already shown a toast.
  if (!groups) return;
  const row = groups.find(it => it.imGroupId === groupId);
  if (!row) return ToastUtil.show('您不在该群或群已关闭，请检查后重试');
  const canSendMessage = imContext.isServiceApp || row.canSendMessage;
  jump2ChatPage({ ...groupArg(row), canSendMessage, systemUserId: row.systemUserId });
}

async function serviceGroups(groupId: string) {
  const app = VeskIMApplication.instance;
  if (!imContext.isServiceApp) return app.getUserGroupConversationByApi(BusinessType.service);
  const row = await app.getGroupConversationByGroupIdByApi(groupId);
  return row ? [row] : [];
}

/** The chat page's argument for a group. */
export function groupArg(row: ChatConversationEntity): ChatArg {
  const { id, imGroupId, showName, type, businessId, businessType, status, serveName } = row;
  const serveStatus = imContext.isServiceApp ? row.outerStatus : row.serveStatus;
  const hasConversation = row.conversation !== null;
  return {
    id,
    groupID: imGroupId,
    showName,
    type,
    businessId,
    businessType,
    status,
    serveName,
    serveStatus,
    hasConversation,
  };
}

/** Replaces a chat that is already open, so that chat pages do not pile up. */
function jump2ChatPage(params: ChatArg) {
  uncoverOpenChat();
  // Look again for an open chat: meanwhile the user may have left it, or another jump may have opened one.
  setTimeout(() => void NavigatorUtils.push(CHAT, { params, replace: uncoverOpenChat() }), POP_TIME);
}

/** Closes the pages above an open chat. Returns whether a chat is open. */
function uncoverOpenChat() {
  const isOpen = NavigatorUtils.match(CHAT, () => true);
  if (isOpen) NavigatorUtils.popUntil(CHAT);
  return isOpen;
}
