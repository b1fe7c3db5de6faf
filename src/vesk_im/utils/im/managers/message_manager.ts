import type { MessageEntity, MessageSendFailEntity } from '@/easy_im/entity/message_entity';
import { ImClient } from '@/easy_im/im_client';
import type { ImMessageListener } from '@/easy_im/listeners';
import { ImMessageManager } from '@/easy_im/managers/im_message_manager';
import { LogUtil } from '@/platform/log_util';
import { VeskApplication } from '@/vesk_base/vesk_application';

import { NewMessageEvent } from '../../../event/message_event';
import { imContext } from '../../../im_context';
import { ConversationUtil } from '../../conversation_util';
import { ImErrorUtil } from '../../error_util';
import { MessageHandler } from '../handlers/message_handler';

/** The error code for a muted sender. The live room already shows a toast for it. */
const SENDER_MUTED = '20012';

const log = (text: string) => LogUtil.v(text, { tag: 'VeskIM' });

/** Sends and loads messages, and fires events for new ones. */
export class MessageManager extends ImMessageManager implements ImMessageListener {
  /** The ids of the heartbeats that are being sent. */
  private readonly heartbeats = new Set<string>();

  /** Like `sendMessage`, but shows no toast after a failure, because the user has not written this message. */
  async sendHeartbeat(message: Parameters<ImMessageManager['sendMessage']>[0]) {
    this.heartbeats.add(await this.sendMessage(message));
  }

  addListener() {
    ImClient.instance.addMessageListener(this);
  }

  removeListener() {
    ImClient.instance.removeMessageListener(this);
  }

  onNewMessage(message: MessageEntity) {
    if (LogUtil.debuggable) log(`新消息通知：${JSON.stringify(message)}`);
    VeskApplication.eventBus.fire(new NewMessageEvent(message));
    ConversationUtil.updateConversationUnReplyTime(message);
    MessageHandler.handleNewMessage(message);
  }

  onMessageSendSucc(message: MessageEntity) {
    this.heartbeats.delete(message.msgID ?? '');
    ConversationUtil.updateConversationUnReplyTime(message);
  }

  onMessageSendFail({ msgId, code, desc }: MessageSendFailEntity) {
    const text = String(code ?? '');
    if (this.heartbeats.delete(msgId ?? '')) ImErrorUtil.runAction(text);
    else ImErrorUtil.handleImErrorCode(text, desc, text !== SENDER_MUTED);
  }

  /** Updates the customer's waiting time, which only the staff's app shows: it may depend on the revoked message. */
  async onMessageRevoked(msgID: string) {
    if (!imContext.isServiceApp) return;
    log(`撤回消息通知：${msgID}`);
    const [message] = await this.findMessages({ msgIDList: [msgID] });
    if (message) ConversationUtil.updateConversationUnReplyTime(message, { isWithdraw: true });
  }
}
