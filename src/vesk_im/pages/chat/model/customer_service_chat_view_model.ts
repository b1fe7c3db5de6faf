import { type MessageEntity, MessageStatusEnum as Status } from '@/easy_im/entity/message_entity';
import type { MessageNode } from '@/easy_im/entity/message_node';
import { ImClient } from '@/easy_im/im_client';
import type { ImMessageListener } from '@/easy_im/listeners';
import { withTimeout } from '@/platform/with_timeout';
import { VeskLoading } from '@/vesk_base/widgets/loading/vesk_loading';

import type { ChatMessageEntity } from '../../../entity/chat/chat_message_entity';
import { compareClocks } from '../../../utils/im/service_clock';
import { findStoredCopy } from './find_stored_copy';
import { SendChatViewModel } from './send_chat_view_model';

/** Before a resend, the app waits at most this long for the server's latest messages. In milliseconds. */
const LATEST_TIMEOUT = 5000;

/**
 * A customer's chat with the customer service. The platform's server stores its history, and takes the messages itself;
 * the IM SDK delivers them only while an agent is in the chat.
 */
export class CustomerServiceChatViewModel extends SendChatViewModel {
  override get isUserCustomerConversation() {
    return true;
  }

  override setConversationAvaliable(isAvaliable: boolean) {
    this.customerService.hasShownNoCustomerTip = false;
    super.setConversationAvaliable(isAvaliable);
  }

  protected override async enterChat() {
    void this.customerService.judgeStartTimer();
    await this.customerService.handleStartCustomerService();
  }

  protected override receive(message: MessageEntity) {
    super.receive(message);
    this.customerService.onNewMessage(message);
  }

  protected override async deliver(entry: ChatMessageEntity, node: MessageNode) {
    const isDone = await this.outbox.inTurn(() => this.saveOnServer(entry, node));
    if (!isDone && (await this.sendBySdk(entry, node))) {
      this.keepUntilSent(entry);
      this.customerService.onHandedOver(entry.messageEntity);
    }
    this.customerService.afterSend();
  }

  protected override async resend(entry: ChatMessageEntity, node: MessageNode) {
    const copy = await this.findStoredCopy(entry);
    // The server has stored the message, and only its reply got lost: a resend would duplicate the message.
    if (copy) this.markAsSent(entry, copy.seq);
    // Without a `msgID`: the SDK's copy of the failed message need not be deleted, as this chat does not show it.
    else await super.resend(entry, node, null);
  }

  override async withdrawMessage(entry: ChatMessageEntity) {
    const { seq, timestamp } = entry.messageEntity;
    await this.withdraw(entry, async () => (await this.chatModel.revokeMsg({ req: seq, timestamp })).success);
  }

  /** Drops each failed message that the server has stored although its reply got lost: the server's copy is shown. */
  protected override async loadHistory() {
    const { outbox } = this;
    const page = await super.loadHistory();
    let stored = page.filter(it => !outbox.entries.includes(it)).map(it => it.messageEntity);
    const arrived = outbox.entries.filter(({ messageEntity: it }) => {
      const copy = it.status === Status.SendFail && findStoredCopy(it, stored);
      if (copy) stored = stored.filter(other => other !== copy);
      return !!copy;
    });
    for (const it of arrived) outbox.delete(it);
    return page.filter(it => !arrived.includes(it));
  }

  /** Asks the server whether it has stored a message that counts as failed here. */
  private async findStoredCopy(entry: ChatMessageEntity) {
    const latest = withTimeout(LATEST_TIMEOUT, this.chatModel.getLatestMsgs()).catch(() => null);
    const stored = (await VeskLoading.during(latest)) ?? [];
    const others = this.list.flatMap(({ messageEntity: it }) =>
      it !== entry.messageEntity && it.status === Status.SendSucc ? it : [],
    );
    const shown = new Set(others.map(it => it.seq));
    // Messages sent earlier show how fast the phone's clock is: `sent` has its time, `copy` has the server's.
    for (const sent of others) {
      const copy = stored.find(it => it.seq === sent.seq);
      if (copy && copy.timestamp !== sent.timestamp) compareClocks(sent, copy);
    }
    return findStoredCopy(
      entry.messageEntity,
      stored.filter(it => !shown.has(it.seq)),
    );
  }

  /** Saves the message on the server. Resolves to false if an agent is in the chat: the IM SDK has to deliver it. */
  private async saveOnServer(entry: ChatMessageEntity, node: MessageNode): Promise<boolean> {
    // The user may have logged out while the message waited for its turn.
    const isOfThisUser = this.outbox.isOfThisUser();
    if (isOfThisUser && this.inFront.isConversationAvaliable) return false;
    const seq = isOfThisUser ? await this.chatModel.saveMsg(node) : null;
    if (seq === null) this.inFront.markAsFailed(entry);
    else this.markAsSent(entry, seq);
    return true;
  }

  private markAsSent(entry: ChatMessageEntity, seq: number | null) {
    entry.messageEntity.seq = seq;
    this.outbox.delete(entry);
    this.inFront.setStatus(entry, Status.SendSucc);
  }

  /** Keeps a message in the outbox until the IM SDK has delivered it: before that, the server's history lacks it. */
  private keepUntilSent(entry: ChatMessageEntity) {
    const client = ImClient.instance;
    const sentID = entry.messageEntity.msgID;
    const listener: ImMessageListener = {
      onMessageSendSucc: ({ msgID }) => {
        if (msgID !== sentID) return;
        client.removeMessageListener(listener);
        this.outbox.delete(entry);
      },
      onMessageSendFail: ({ msgId }) => {
        if (msgId === sentID) this.inFront.markAsFailed(entry);
      },
    };
    client.addMessageListener(listener);
  }
}
