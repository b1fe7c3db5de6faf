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

/** The live room tells the sender itself that he is muted. */
const SENDER_MUTED = '20012';

const log = (text: string) => LogUtil.v(text, { tag: 'VeskIM' });

/** Sends and reads messages, and tells the app of new ones. */
export class MessageManager extends ImMessageManager implements ImMessageListener {
  /** The ids of signs of life that are on their way. */
  private readonly signs = new Set<string>();

  /** The user has not written it, so she does not read that it has failed. */
  async sendSignOfLife(message: Parameters<ImMessageManager['sendMessage']>[0]) {
    this.signs.add(await this.sendMessage(message));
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
    this.signs.delete(message.msgID ?? '');
    ConversationUtil.updateConversationUnReplyTime(message);
  }

  onMessageSendFail({ msgId, code, desc }: MessageSendFailEntity) {
    const text = String(code ?? '');
    if (this.signs.delete(msgId ?? '')) ImErrorUtil.obey(text);
    else ImErrorUtil.handleImErrorCode(text, desc, text !== SENDER_MUTED);
  }

  /** Customers see no waiting times, so only the staff's app looks the message up. */
  async onMessageRevoked(msgID: string) {
    if (!imContext.isServiceApp) return;
    log(`撤回消息通知：${msgID}`);
    const [message] = await this.findMessages({ msgIDList: [msgID] });
    if (message) ConversationUtil.updateConversationUnReplyTime(message, { isWithdraw: true });
  }
}
