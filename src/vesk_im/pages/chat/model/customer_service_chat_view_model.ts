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

/** Gives a message the id and time of the server's copy. Keeps its content, which may be a file on this phone. */
function identify(message: MessageEntity, { msgID, seq, timestamp }: MessageEntity) {
  Object.assign(message, { msgID, seq, timestamp, status: Status.SendSucc });
}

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
    const latest = withTimeout(LATEST_TIMEOUT, this.chatModel.getLatestMsgs()).catch(() => null);
    this.correct((await VeskLoading.during(latest)) ?? []);
    // The server has stored the message, and only its reply got lost: a resend would duplicate the message.
    if (entry.messageEntity.status === Status.SendSucc) this.setIdle();
    // Without a `msgID`: the SDK's copy of the failed message need not be deleted, as this chat does not show it.
    else await super.resend(entry, node, null);
  }

  override async withdrawMessage(entry: ChatMessageEntity) {
    const { seq, timestamp } = entry.messageEntity;
    await this.withdraw(entry, async () => (await this.chatModel.revokeMsg({ req: seq, timestamp })).success);
  }

  /**
   * Also finds the copies of messages that the platform's server has saved. It gives them ids of its own, so they are
   * found by the `seq` from its reply, or by their content if that reply got lost.
   */
  protected override correct(page: MessageEntity[]) {
    // Without local cards, which carry the `seq` of the message before them.
    const sent = this.list.filter(({ messageEntity: it }) => it.self && it.status === Status.SendSucc);
    for (const { uuid, messageEntity: it } of sent) {
      const copy = uuid && it.msgID === uuid && page.find(({ seq }) => seq === it.seq);
      if (!copy) continue;
      // `it` has the phone's time, and `copy` the server's.
      compareClocks(it, copy);
      identify(it, copy);
    }
    const shown = new Set(sent.map(it => it.messageEntity.seq));
    // The oldest first: the copy also matches later messages with the same text.
    for (const entry of [...this.outbox.entries].reverse()) {
      const { messageEntity: it } = entry;
      const unknown = page.filter(({ seq }) => !shown.has(seq));
      const copy = it.status === Status.SendFail && findStoredCopy(it, unknown);
      if (!copy) continue;
      shown.add(copy.seq);
      identify(it, copy);
      this.outbox.delete(entry);
    }
    super.correct(page);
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

  private markAsSent(entry: ChatMessageEntity, seq: number) {
    entry.messageEntity.seq = seq;
    this.outbox.delete(entry);
    const { inFront } = this;
    // The history may have brought the server's copy before this reply.
    inFront.list = inFront.list.filter(({ uuid, messageEntity: it }) => uuid || !it.self || it.seq !== seq);
    inFront.setStatus(entry, Status.SendSucc);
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
