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
import { ImClient } from '@/easy_im/im_client';
import type { ImMessageListener } from '@/easy_im/listeners';
import { LogUtil } from '@/platform/log_util';
import { pause } from '@/platform/pause';
import { files } from '@/platform/storage/files';
import { within } from '@/platform/within';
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
import { storedTwinOf } from './stored_twin';
import { keepUnsentFile } from './unsent_file';

/** Milliseconds between the opening of a chat and what it was opened to say. */
const OPENING_PAUSE = 50;

/** Milliseconds; an SDK that has not taken a message by then must not hold up the outcomes of others. */
const SEND_TIME = 180_000;
/** Milliseconds that the platform has to tell what has arrived. */
const LOOK_TIME = 5000;

const sdk = () => AppImClient.instance.messageManager;

/** A chat with everything that the user does in it: sending, sending again, withdrawing and deleting. */
export class SendChatViewModel extends ReceiveChatViewModel {
  readonly customerService = new CustomerServiceFlow(this);

  private readonly outbox = outboxOf(this.conversationID);
  private readonly resending = new Set<ChatMessageEntity>();

  get conversationID() {
    const { userID = null, groupID = null } = this.chatArg;
    return ConversationUtil.getConversationIdByUserIdOrGroupId(userID, groupID);
  }

  override setConversationAvaliable(isAvaliable: boolean) {
    this.customerService.hasShownNoCustomerTip = false;
    super.setConversationAvaliable(isAvaliable);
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

  /** This and the next three answer whether the user has chosen something. */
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

  /** Shows a message before it is sent; `sendMessage` follows, at once or after an upload. */
  generateSendingMessage(node: MessageNode, options: EchoOptions = {}) {
    const seq = options.seq ?? this.list[0]?.messageEntity.seq ?? 0;
    const entry = makeEcho(node, this.chatArg, { ...options, seq });
    if (options.needSend ?? true) this.outbox.add(entry);
    this.list = [entry, ...this.list];
    this.setIdle();
    return entry;
  }

  /** Sends what an echo stands for, which from now on shows `node`. */
  async sendMessage(entry: ChatMessageEntity, node: MessageNode) {
    entry.messageEntity.node = node;
    // By its address a stored file is known again, should the app end before the answer.
    if (mediaOf(entry.messageEntity).url) this.outbox.save();
    const isSaved =
      this.isUserCustomerConversation && (await this.outbox.inTurn(() => this.saveOnServer(entry, node)));
    if (!isSaved) await this.handToSdk(entry, node);
    if (this.isUserCustomerConversation) this.customerService.afterSend();
  }

  /** For a message that cannot leave: its upload has failed, or nothing has been heard of it for too long. */
  markAsFailed(entry: ChatMessageEntity) {
    if (entry.messageEntity.status !== Status.Sending) return;
    this.setStatus(entry, Status.SendFail);
    // The SDK keeps it, but the customer service's history is the platform's.
    if (this.isUserCustomerConversation) this.outbox.add(entry);
    else this.outbox.save();
    const { outbox } = this;
    keepUnsentFile(entry.messageEntity)
      .then(isElsewhere => isElsewhere && outbox.save())
      .catch(error => LogUtil.e(error));
  }

  handleNewMessage(message: MessageEntity) {
    if (!this.belongsHere(message)) return;
    if (message.self && this.holdBack(message.msgID, () => this.handleNewMessage(message))) return;
    this.receive(message);
    if (this.isUserCustomerConversation) this.customerService.onNewMessage(message);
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

  /** The message that failed goes, and one with the same content comes at the bottom. */
  async resendMessage(entry: ChatMessageEntity) {
    const { node, status } = entry.messageEntity;
    if (!node || status !== Status.SendFail || this.resending.has(entry)) return;
    this.resending.add(entry);
    if (this.isUserCustomerConversation && (await this.hasArrived(entry))) {
      this.resending.delete(entry);
      return;
    }
    // The customer service's history is the platform's, whatever the SDK keeps.
    const msgID = this.isUserCustomerConversation ? null : sdkIdOf(entry);
    const content = CustomMessageUtil.getCustomMessage(CustomMessageUtil.read(entry.messageEntity));
    const unstored = isFileMessage(content) && !content.fileUrl ? content : null;
    const { localPath } = mediaOf(entry.messageEntity);
    // After an update of the app an iPhone has it elsewhere.
    if (node instanceof SoundMessageNode && localPath) node.path = localPath;
    const isFileLost = unstored && (!localPath || (await files.size(localPath)) === null);
    if (isFileLost) ToastUtil.showNegativeToast('重发失败');
    const isGone = !isFileLost && (await this.remove(entry, msgID, '重发失败'));
    this.resending.delete(entry);
    if (isGone)
      await (unstored
        ? SendFilesUtil.uploadAndSend(Object.assign(unstored, { localUrl: localPath }), this.fileSender())
        : this.say(node));
  }

  async deleteMessage(entry: ChatMessageEntity) {
    if (entry.messageEntity.status !== Status.SendFail) return;
    const hide = VeskLoading.show({ hintText: '消息删除中...' });
    if (await this.remove(entry, sdkIdOf(entry), '消息删除失败').finally(hide)) ToastUtil.show('已删除');
  }

  async withdrawMessage(entry: ChatMessageEntity) {
    const { msgID, seq, timestamp } = entry.messageEntity;
    if (!msgID && !this.isUserCustomerConversation) return;
    const tellServer = () => this.chatModel.revokeMsg({ req: seq, timestamp });
    const hide = VeskLoading.show({ hintText: '消息撤回中...' });
    try {
      if (!this.isUserCustomerConversation) {
        await sdk().revokeMessage({ msgID: msgID! });
        void tellServer();
      } else if (!(await tellServer()).success) {
        return ToastUtil.showNegativeToast('撤回失败');
      }
      this.setStatus(entry, Status.LocalRevoked);
    } catch (error) {
      this.report(error, '撤回失败');
    } finally {
      hide();
    }
  }

  /** Says what the chat was opened to say, once the platform knows that the user has come. */
  protected override async onFirstLoad() {
    const { userID, c2cReplyApi, textData, msgData } = this.chatArg;
    const isSameUser = VeskIMApplication.instance.watchUser();
    if (this.isUserCustomerConversation) {
      void this.customerService.judgeStartTimer();
      await this.customerService.handleStartCustomerService();
    } else if (imContext.isUserApp && userID && c2cReplyApi) {
      await this.chatModel.openC2CChat();
    }
    if (!textData && !msgData) return;
    await pause(OPENING_PAUSE);
    if (!isSameUser()) return;
    if (textData) void this.sendImTextMessage(textData);
    if (!msgData) return;
    void this.chatModel.sendPushMsg(msgData);
    void this.generateAndSendCustomMessage(msgData);
  }

  /** What has not been sent yet stands among the others by its time. */
  protected override async loadData() {
    const { outbox, hasLoaded } = this;
    const page = this.withoutTwins(await super.loadData());
    const joined = hasLoaded
      ? outbox.joinPage(page, this.list)
      : outbox.joinPage(
          page.filter(it => !outbox.entries.includes(it)),
          [],
        );
    for (const it of outbox.entries) if (it.messageEntity.status === Status.SendSucc) outbox.delete(it);
    return joined;
  }

  /** Of what was said to the customer service and has arrived although the answer was lost, the platform's row stays. */
  private withoutTwins(page: ChatMessageEntity[]) {
    if (!this.isUserCustomerConversation) return page;
    const { outbox } = this;
    let stored = page.filter(it => !outbox.entries.includes(it)).map(it => it.messageEntity);
    const arrived = outbox.entries.filter(({ messageEntity: it }) => {
      const twin = it.status === Status.SendFail && storedTwinOf(it, stored);
      if (twin) stored = stored.filter(other => other !== twin);
      return !!twin;
    });
    for (const it of arrived) outbox.delete(it);
    return page.filter(it => !arrived.includes(it));
  }

  /** A message to the customer service may have arrived although the answer was lost. It counts as sent then. */
  private async hasArrived(entry: ChatMessageEntity): Promise<boolean> {
    const latest = within(LOOK_TIME, this.chatModel.getLatestMsgs()).catch(() => null);
    const stored = (await VeskLoading.during(latest)) ?? [];
    const others = this.list.filter(it => it !== entry && it.messageEntity.status === Status.SendSucc);
    const shown = new Set(others.map(it => it.messageEntity.seq));
    const twin = storedTwinOf(
      entry.messageEntity,
      stored.filter(it => !shown.has(it.seq)),
    );
    if (!twin) return false;
    entry.messageEntity.seq = twin.seq;
    this.outbox.delete(entry);
    this.setStatus(entry, Status.SendSucc);
    return true;
  }

  /** The page that shows the chat now: the user may have left this one and come back to another. */
  private get inFront(): SendChatViewModel {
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

  /** An upload goes on when the user leaves the chat, but its message never leaves in another user's name. */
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
        // The time in which a message has to leave begins now.
        entry.messageEntity.timestamp = Math.floor(Date.now() / 1000);
        if (isSameUser()) void this.inFront.sendMessage(entry, node);
      },
    };
  }

  /** False where the message service is to take the message, as while an agent serves. */
  private async saveOnServer(entry: ChatMessageEntity, node: MessageNode): Promise<boolean> {
    // The user may have logged out while the message waited for its turn.
    const isOfThisUser = this.outbox.isOfThisUser();
    if (isOfThisUser && this.inFront.isConversationAvaliable) return false;
    const seq = isOfThisUser ? await this.chatModel.saveMsg(node) : null;
    if (seq === null) {
      this.inFront.markAsFailed(entry);
      return true;
    }
    entry.messageEntity.seq = seq;
    this.outbox.delete(entry);
    this.inFront.setStatus(entry, Status.SendSucc);
    return true;
  }

  private async handToSdk(entry: ChatMessageEntity, node: MessageNode) {
    const { userID, groupID } = this.chatArg;
    const { outbox } = this;
    outbox.openSends++;
    try {
      const msgID = await within(SEND_TIME, sdk().sendMessage({ node, receiver: userID, groupID }));
      this.inFront.takeId(entry, msgID);
      if (this.isUserCustomerConversation) {
        this.keepUntilSent(entry, msgID);
        this.customerService.onHandedOver(entry.messageEntity);
      } else {
        // From here on the SDK keeps it.
        outbox.delete(entry);
      }
    } catch (error) {
      this.inFront.markAsFailed(entry);
      ImErrorUtil.handleImException(error, { conversationID: this.conversationID });
    }
    outbox.openSends--;
    for (const apply of outbox.earlyOutcomes.splice(0)) apply();
  }

  /** The customer service's history is the platform's, and what has not arrived is not in it: the user may leave before. */
  private keepUntilSent(entry: ChatMessageEntity, sentID: string) {
    const client = ImClient.instance;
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

  /** A page of the history may have brought the message already. */
  private takeId(entry: ChatMessageEntity, msgID: string) {
    const twin = this.entryOf(msgID);
    if (twin) this.list = this.list.filter(it => it !== twin);
    entry.messageEntity = twin?.messageEntity ?? Object.assign(entry.messageEntity, { msgID });
    this.setIdle();
  }

  /** Keeps news of an unknown message for later while it may be one that is just getting its id. */
  private holdBack(msgID: string | null, apply: () => void) {
    const isEarly = this.outbox.openSends > 0 && !this.entryOf(msgID);
    if (isEarly) this.outbox.earlyOutcomes.push(apply);
    return isEarly;
  }

  /** Takes a failed message out of the chat; answers whether that has worked. */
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
