import {
  type MessageEntity,
  type MessageSendFailEntity,
  MessageStatusEnum as Status,
} from '@/easy_im/entity/message_entity';
import {
  CustomMessageNode,
  type MessageNode,
  SoundMessageNode,
  TextMessageNode,
} from '@/easy_im/entity/message_node';
import { LogUtil } from '@/platform/log_util';
import { ChannelError } from '@/platform/native/channel';
import { pause } from '@/platform/pause';
import { files } from '@/platform/storage/files';
import { withTimeout } from '@/platform/with_timeout';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskLoading } from '@/vesk_base/widgets/loading/vesk_loading';

import type { ChatMessageEntity } from '../../../entity/chat/chat_message_entity';
import type { MessageSendingStatusEntity } from '../../../entity/chat/message_sending_status_entity';
import { imContext } from '../../../im_context';
import { ConversationUtil } from '../../../utils/conversation_util';
import { CustomMessageUtil } from '../../../utils/custom_message_util';
import { ImErrorUtil } from '../../../utils/error_util';
import { SelectFilesUtil } from '../../../utils/files/select_files_util';
import { type FileSender, isFileMessage, SendFilesUtil } from '../../../utils/files/send_files_util';
import { AppImClient } from '../../../utils/im/app_im_client';
import { VeskIMApplication } from '../../../vesk_im_application';
import { CustomerServiceFlow } from './customer_service_flow';
import { type EchoOptions, makeEcho, sdkIdOf } from './local_echo';
import { mediaOf } from './message_media';
import { outboxOf } from './outbox';
import { NO_SUCH_GROUP, ReceiveChatViewModel } from './receive_chat_view_model';
import { keepUnsentFile } from './unsent_file';

/** Milliseconds between loading the first messages of a chat and sending the one that it was opened with. */
const OPENING_PAUSE = 50;

/** Milliseconds after which a message counts as failed if the SDK has neither accepted nor refused it. */
const SEND_TIMEOUT = 180_000;
/** The SDK's own error for a network timeout, for which the app has a text. */
const TIMED_OUT = new ChannelError('9510', 'The SDK has not answered');

const sdk = () => AppImClient.instance.messageManager;

/**
 * Sends, resends, withdraws and deletes messages. The IM SDK delivers and stores them here;
 * `CustomerServiceChatViewModel` overrides what differs where the platform's server does.
 */
export class SendChatViewModel extends ReceiveChatViewModel {
  readonly customerService = new CustomerServiceFlow(this);

  protected readonly outbox = outboxOf(this.conversationID);
  private readonly resending = new Set<ChatMessageEntity>();

  get conversationID() {
    const { userID = null, groupID = null } = this.chatArg;
    return ConversationUtil.getConversationIdByUserIdOrGroupId(userID, groupID);
  }

  override initData() {
    const { pages, entries } = this.outbox;
    if (!pages.includes(this)) {
      pages.push(this);
      this.list = [...entries];
    }
    return super.initData();
  }

  override dispose() {
    const { pages } = this.outbox;
    if (pages.includes(this)) pages.splice(pages.indexOf(this), 1);
    this.customerService.dispose();
    super.dispose();
  }

  sendImTextMessage(text: string, options?: EchoOptions) {
    return this.say(TextMessageNode.of(text), options);
  }

  sendSoundMessage(sound: SoundMessageNode) {
    return this.say(sound);
  }

  generateAndSendCustomMessage(content: object, options?: EchoOptions) {
    return this.say(CustomMessageNode.of(JSON.stringify(content)), options);
  }

  /** Sends the pictures that the user picks. Like the next three methods, resolves to whether any file was picked. */
  async sendImImgOfSelectImg() {
    return this.sendFiles(await SelectFilesUtil.sendImImgOfSelectImg());
  }

  async sendImOfSelectVideo() {
    return this.sendFiles(await SelectFilesUtil.sendImOfSelectVideo());
  }

  async sendImOfSelectFile() {
    return this.sendFiles(await SelectFilesUtil.sendImOfSelectVFile());
  }

  async sendImOfCamera() {
    const shot = await SelectFilesUtil.camera();
    return this.sendFiles(shot ? [shot] : []);
  }

  /** Shows an optimistic message. The caller then sends it with `sendMessage`, at once or after uploading its file. */
  generateSendingMessage(node: MessageNode, options: EchoOptions = {}) {
    const seq = options.seq ?? this.list[0]?.messageEntity.seq ?? 0;
    const entry = makeEcho(node, this.chatArg, { ...options, seq });
    if (options.needSend ?? true) this.outbox.add(entry);
    this.list = [entry, ...this.list];
    this.setIdle();
    return entry;
  }

  /** Sends an optimistic message with `node` as its final content. */
  async sendMessage(entry: ChatMessageEntity, node: MessageNode) {
    entry.messageEntity.node = node;
    // Store the URL before the request: if the app is killed before the reply, it identifies the server's copy.
    if (mediaOf(entry.messageEntity).url) this.outbox.save();
    await this.deliver(entry, node);
  }

  /** Ends the sending of a message: its upload or the send call has failed, or has timed out. */
  markAsFailed(entry: ChatMessageEntity) {
    if (entry.messageEntity.status !== Status.Sending) return;
    this.setStatus(entry, Status.SendFail);
    this.outbox.save();
    const { outbox } = this;
    keepUnsentFile(entry.messageEntity)
      .then(hasMoved => hasMoved && outbox.save())
      .catch(error => LogUtil.e(error));
  }

  handleNewMessage(message: MessageEntity) {
    if (!this.belongsHere(message)) return;
    if (message.self && this.holdBack(message.msgID, () => this.handleNewMessage(message))) return;
    this.receive(message);
  }

  handleMessageSendSucc(message: MessageEntity) {
    if (!this.belongsHere(message)) return;
    if (!this.holdBack(message.msgID, () => this.handleMessageSendSucc(message))) this.show(message);
  }

  handleMessageSendFail(report: MessageSendFailEntity) {
    if (this.holdBack(report.msgId, () => this.handleMessageSendFail(report))) return;
    if (String(report.code) === NO_SUCH_GROUP)
      ToastUtil.showNegativeToast('会话状态异常，请到会话列表刷新后重试');
    const entry = this.entryOf(report.msgId);
    if (entry) this.markAsFailed(entry);
  }

  /** Replaces a failed message with a new one of the same content, at the bottom of the chat. */
  async resendMessage(entry: ChatMessageEntity) {
    const { node, status } = entry.messageEntity;
    if (!node || status !== Status.SendFail || this.resending.has(entry)) return;
    this.resending.add(entry);
    await this.resend(entry, node, sdkIdOf(entry)).finally(() => this.resending.delete(entry));
  }

  /** `msgID` is the id of the failed message in the SDK's storage; null if the SDK has not stored it. */
  protected async resend(entry: ChatMessageEntity, node: MessageNode, msgID: string | null) {
    const content = CustomMessageUtil.getCustomMessage(CustomMessageUtil.read(entry.messageEntity));
    const notUploaded = isFileMessage(content) && !content.fileUrl ? content : null;
    const { localPath } = mediaOf(entry.messageEntity);
    // An update of the app changes the path of its folder on iOS, so the stored path may be stale.
    if (node instanceof SoundMessageNode && localPath) node.path = localPath;
    const isFileLost = notUploaded && (!localPath || (await files.size(localPath)) === null);
    if (isFileLost) return ToastUtil.showNegativeToast('重发失败');
    if (!(await this.remove(entry, msgID, '重发失败'))) return;
    await (notUploaded
      ? SendFilesUtil.uploadAndSend(Object.assign(notUploaded, { localUrl: localPath }), this.fileSender())
      : this.say(node));
  }

  async deleteMessage(entry: ChatMessageEntity) {
    if (entry.messageEntity.status !== Status.SendFail) return;
    const hide = VeskLoading.show({ hintText: '消息删除中...' });
    if (await this.remove(entry, sdkIdOf(entry), '消息删除失败').finally(hide)) ToastUtil.show('已删除');
  }

  async withdrawMessage(entry: ChatMessageEntity) {
    const { msgID, seq, timestamp } = entry.messageEntity;
    if (!msgID) return;
    await this.withdraw(entry, async () => {
      await sdk().revokeMessage({ msgID });
      void this.chatModel.revokeMsg({ req: seq, timestamp });
      return true;
    });
  }

  /** `revoke` resolves to whether the message is withdrawn for the other members too. */
  protected async withdraw(entry: ChatMessageEntity, revoke: () => Promise<boolean>) {
    const hide = VeskLoading.show({ hintText: '消息撤回中...' });
    try {
      if (await revoke()) this.setStatus(entry, Status.LocalRevoked);
      else ToastUtil.showNegativeToast('撤回失败');
    } catch (error) {
      this.report(error, '撤回失败');
    } finally {
      hide();
    }
  }

  /** Tells the server that the user is in the chat, and then sends the message that the chat was opened with. */
  protected override async onFirstLoad() {
    const { textData, msgData } = this.chatArg;
    const isSameUser = VeskIMApplication.instance.watchUser();
    await this.enterChat();
    if (!textData && !msgData) return;
    await pause(OPENING_PAUSE);
    if (!isSameUser()) return;
    if (textData) void this.sendImTextMessage(textData);
    if (!msgData) return;
    void this.chatModel.sendPushMsg(msgData);
    void this.generateAndSendCustomMessage(msgData);
  }

  /** Tells the server that the customer has opened the private chat, if `c2cReplyApi` asks for that. */
  protected async enterChat() {
    const { userID, c2cReplyApi } = this.chatArg;
    if (imContext.isUserApp && userID && c2cReplyApi) await this.chatModel.openC2CChat();
  }

  /** Merges the unsent messages into a page of the history, by their time. */
  protected override async loadData() {
    const { outbox, hasLoaded } = this;
    const page = await super.loadData();
    for (const it of outbox.entries) if (it.messageEntity.status === Status.SendSucc) outbox.delete(it);
    return hasLoaded
      ? outbox.joinPage(page, this.list)
      : outbox.joinPage(
          page.filter(it => !outbox.entries.includes(it)),
          [],
        );
  }

  /** The view model of the visible page: the user may have closed this chat during a send, and opened it again. */
  protected get inFront(): SendChatViewModel {
    return this.outbox.pages.at(-1) ?? this;
  }

  private async say(node: MessageNode, options: EchoOptions = {}) {
    const entry = this.generateSendingMessage(node, options);
    if (options.needSend ?? true) await this.sendMessage(entry, node);
  }

  private sendFiles(picked: MessageSendingStatusEntity[]) {
    void SendFilesUtil.sendImCustomMessage(picked, this.fileSender());
    return picked.length > 0;
  }

  /** Uploads files, even after the user has left the chat, and sends their messages unless the user has changed. */
  private fileSender(): FileSender {
    const isSameUser = VeskIMApplication.instance.watchUser();
    const echoes = new Map<string, ChatMessageEntity>();
    const ended = (uuid: string) => Object.assign(echoes.get(uuid)!, { isUploading: false });
    return {
      onEcho: (node, uuid) =>
        echoes.set(uuid, this.inFront.generateSendingMessage(node, { isUploading: true })),
      onFail: uuid => this.inFront.markAsFailed(ended(uuid)),
      onSend: (node, uuid) => {
        const entry = ended(uuid);
        // The timeout for sending is measured from this time, so it must not include the upload.
        entry.messageEntity.timestamp = Math.floor(Date.now() / 1000);
        if (isSameUser()) void this.inFront.sendMessage(entry, node);
      },
    };
  }

  /** Sends a message with the SDK. The outbox can then forget it, because the SDK stores what it has accepted. */
  protected async deliver(entry: ChatMessageEntity, node: MessageNode) {
    if (await this.sendBySdk(entry, node)) this.outbox.delete(entry);
  }

  /** Resolves to whether the SDK has accepted the message. A later event says whether it has arrived. */
  protected async sendBySdk(entry: ChatMessageEntity, node: MessageNode): Promise<boolean> {
    const { userID, groupID } = this.chatArg;
    const { outbox } = this;
    let isAccepted = false;
    outbox.openSends++;
    try {
      const msgID = await withTimeout(
        SEND_TIMEOUT,
        sdk().sendMessage({ node, receiver: userID, groupID }),
        TIMED_OUT,
      );
      this.inFront.takeId(entry, msgID);
      isAccepted = true;
    } catch (error) {
      this.inFront.markAsFailed(entry);
      ImErrorUtil.handleImException(error, { conversationID: this.conversationID });
    }
    outbox.openSends--;
    for (const apply of outbox.earlyOutcomes.splice(0)) apply();
    return isAccepted;
  }

  /** Gives an optimistic message its id from the SDK. Removes the duplicate that the history may have added. */
  private takeId(entry: ChatMessageEntity, msgID: string) {
    const twin = this.entryOf(msgID);
    if (twin) this.list = this.list.filter(it => it !== twin);
    entry.messageEntity = twin?.messageEntity ?? Object.assign(entry.messageEntity, { msgID });
    this.setIdle();
  }

  /** While a message waits for its id, defers events about unknown ids: they may be about that message. */
  private holdBack(msgID: string | null, apply: () => void) {
    const isEarly = this.outbox.openSends > 0 && !this.entryOf(msgID);
    if (isEarly) this.outbox.earlyOutcomes.push(apply);
    return isEarly;
  }

  /** Deletes a failed message. Resolves to whether that has worked. */
  private async remove(entry: ChatMessageEntity, msgID: string | null, fault: string) {
    try {
      if (msgID) await sdk().deleteMessageFromLocalStorage({ msgID });
    } catch (error) {
      this.report(error, fault);
      return false;
    }
    this.setStatus(entry, Status.HasDeleted);
    this.outbox.delete(entry);
    return true;
  }

  private report(error: unknown, fault: string) {
    ToastUtil.showNegativeToast(fault);
    ImErrorUtil.handleImException(error, { showToast: false, conversationID: this.conversationID });
  }
}
