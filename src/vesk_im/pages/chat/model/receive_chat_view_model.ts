import { type MessageEntity, MessageStatusEnum } from '@/easy_im/entity/message_entity';
import type { ChannelError } from '@/platform/native/channel';
import { VeskApplication } from '@/vesk_base/vesk_application';

import { BusinessType } from '../../../config/vesk_im_config';
import { ChatMessageEntity } from '../../../entity/chat/chat_message_entity';
import type { ChatOrderEntity } from '../../../entity/chat/chat_order_entity';
import { GetGroupCurrentLiveResEntity } from '../../../entity/chat/chat_reply_entities';
import { MessageRevokedEvent } from '../../../event/message_event';
import { CustomMessageUtil, paramsOf } from '../../../utils/custom_message_util';
import { AppImClient } from '../../../utils/im/app_im_client';
import { GroupStatus, groupStatusOf, serviceStatusOf } from '../../../utils/im/handlers/status_notices';
import { compareClocks } from '../../../utils/im/service_clock';
import { ImDateUtil } from '../../../utils/im_date_util';
import { PLATFORM } from '../../../utils/person_ids';
import { ChatPageRefreshListViewStateModel } from '../../../view_model/chat_page_refresh_list_view_state_model';
import type { ChatArg } from '../routes';
import { ChatHistory } from './chat_history';
import { ChatModel } from './chat_model';
import { ChatVoices } from './chat_voices';
import { getImgUrl, getVideoUrl, kindOf } from './message_kinds';

export const NO_SUCH_GROUP = '10010';

/** The state of a chat: its messages, newest first, and the status of its group, service and live stream. */
export class ReceiveChatViewModel extends ChatPageRefreshListViewStateModel<ChatMessageEntity> {
  readonly chatModel: ChatModel;
  readonly voices = new ChatVoices();
  status: number | null;
  /** Status of the service: 0 not started, 1 in progress, 2 finished, 3 cancelled, 4 to be confirmed. */
  serverStatus: number | null;
  /** Whether the IM SDK has this chat. It has a chat with the customer service only while an agent is there. */
  isConversationAvaliable: boolean;
  canSendMessage: boolean;
  /** The first page has loaded. */
  hasLoaded = false;
  /** The order from whose page the customer has opened the chat; null once it has been sent. */
  curChatOrderEntity: ChatOrderEntity | null = null;
  currentLiveEntity: GetGroupCurrentLiveResEntity | null = null;
  /** The user has closed the warning above a one-to-one chat. */
  closeC2CTips = false;

  private readonly history: ChatHistory;
  private liveQuestions = 0;
  private isMarking = false;
  private hasUnmarked = false;

  constructor(readonly chatArg: ChatArg) {
    super();
    this.chatModel = new ChatModel(chatArg, (api, ...rest) => this.ask(api, ...rest));
    this.history = new ChatHistory(chatArg, this.chatModel);
    this.status = chatArg.status ?? null;
    this.serverStatus = chatArg.serveStatus ?? null;
    this.isConversationAvaliable = chatArg.hasConversation ?? false;
    this.canSendMessage = chatArg.canSendMessage ?? false;
  }

  get gioChatId() {
    return this.chatArg.groupID ?? this.chatArg.userID ?? null;
  }

  /** Whether this is a customer's chat with the customer service, seen by the customer: a subclass overrides it. */
  get isUserCustomerConversation() {
    return false;
  }

  /** The first load has failed, and no retry is running. */
  get needsAnotherTry() {
    return !this.hasLoaded && this.refreshController.loadStatus === 'failed';
  }

  update(change: Partial<Pick<this, 'serverStatus' | 'curChatOrderEntity' | 'closeC2CTips'>>) {
    Object.assign(this, change);
    this.notifyListeners();
  }

  setConversationAvaliable(isAvaliable: boolean) {
    this.isConversationAvaliable = isAvaliable;
    this.notifyListeners();
  }

  override async initData() {
    if (this.isConversationAvaliable) void this.markAsRead();
    void this.getCurrentLive();
    this.refreshController.requestLoading();
    await super.initData();
    if (!this.hasLoaded) this.refreshController.loadFailed();
    else this.onFirstLoad();
    this.notifyListeners();
  }

  /** Loads the next page, or retries the first one. */
  async loadOlder() {
    if (this.needsAnotherTry) return this.initData();
    if (!this.hasLoaded || ['loading', 'noMore'].includes(this.refreshController.loadStatus)) return;
    this.refreshController.requestLoading();
    await this.loadMore();
  }

  protected onFirstLoad() {}

  protected override async loadData() {
    // After a failed first load, the list may contain messages that were sent or received since. Keep them.
    const earlier = this.hasLoaded ? [] : this.list;
    const asksSdk =
      this.isConversationAvaliable && this.chatArg.businessType !== BusinessType.customerService;
    const page = await this.history.nextPage({ asksSdk });
    this.correct(page);
    const rows = this.hasLoaded ? page.filter(it => !this.entryOf(it.msgID)) : page;
    this.hasLoaded = true;
    return this.mergePage(
      rows.map(messageEntity => new ChatMessageEntity({ messageEntity })),
      earlier,
    );
  }

  /** Falls back to `seq`: the platform's server may omit the id of a message that it has stored. */
  protected override idOf({ messageEntity: { msgID, seq } }: ChatMessageEntity) {
    return msgID || `seq ${seq}`;
  }

  /** The time above a message; null if the previous message is recent. Views may pass an older `list`. */
  getMessageShowDateTime(index: number, list = this.list) {
    const time = list[index]?.messageEntity.timestamp ?? null;
    if (time === null) return null;
    // Deleted messages are not shown, so skip them to find the previous message.
    let before = index + 1;
    while (list[before]?.messageEntity.status === MessageStatusEnum.HasDeleted) before++;
    return ImDateUtil.getImShowDateTime(time, list[before]?.messageEntity.timestamp);
  }

  /** URLs of all pictures in the chat, oldest first. */
  getImgList(): string[] {
    return this.list
      .flatMap(({ messageEntity: it }) => (it.status === MessageStatusEnum.SendSucc && getImgUrl(it)) || [])
      .reverse();
  }

  setVoiceNoPlayer() {
    this.voices.stop();
  }

  override dispose() {
    this.voices.dispose();
    super.dispose();
  }

  protected belongsHere({ userID, groupID }: MessageEntity) {
    return (!userID || userID === this.chatArg.userID) && (!groupID || groupID === this.chatArg.groupID);
  }

  protected receive(message: MessageEntity) {
    this.setConversationAvaliable(true);
    void this.markAsRead();
    this.obeyNotice(message);
    this.show(message);
  }

  handleMessageRevoked(msgID: string) {
    const entry = this.entryOf(msgID);
    if (!entry) return;
    this.setStatus(entry, MessageStatusEnum.LocalRevoked);
    const message = entry.messageEntity;
    const url = getImgUrl(message) || getVideoUrl(message);
    if (url) VeskApplication.eventBus.fire(new MessageRevokedEvent(url, message.nickName ?? ''));
  }

  async getCurrentLive() {
    const question = ++this.liveQuestions;
    const live = await this.askForLive();
    // Stale: the live stream has ended, or a newer request has started.
    if (question !== this.liveQuestions) return;
    this.currentLiveEntity = live;
    this.notifyListeners();
  }

  finishCurrentLive() {
    this.liveQuestions++;
    this.currentLiveEntity = null;
    this.notifyListeners();
  }

  protected entryOf(msgID: string | null) {
    return msgID ? this.list.find(it => it.messageEntity.msgID === msgID) : undefined;
  }

  /** Marks messages as sent if the history contains them: their success events may have got lost. */
  protected correct(page: MessageEntity[]) {
    const { Sending, SendFail, SendSucc } = MessageStatusEnum;
    for (const known of page) {
      const entry = this.entryOf(known.msgID);
      const isUnsure = entry && [Sending, SendFail].includes(entry.messageEntity.status!);
      if (isUnsure && known.status === SendSucc) entry.messageEntity = known;
    }
  }

  /** Updates the row of a message, or adds one at the bottom. */
  protected show(messageEntity: MessageEntity) {
    const entry = this.entryOf(messageEntity.msgID);
    if (entry?.messageEntity.status === MessageStatusEnum.Sending)
      compareClocks(entry.messageEntity, messageEntity);
    if (entry) entry.messageEntity = messageEntity;
    else this.list = [new ChatMessageEntity({ messageEntity }), ...this.list];
    this.setIdle();
  }

  setStatus(entry: ChatMessageEntity, status: MessageStatusEnum) {
    entry.messageEntity.status = status;
    if (!kindOf(entry.messageEntity) || status === MessageStatusEnum.LocalRevoked) this.voices.stop(entry);
    this.setIdle();
  }

  private async askForLive() {
    const { userID, groupID, showName } = this.chatArg;
    if (!userID) return groupID ? (await this.chatModel.getGroupCurrentLive(groupID)).result : null;
    const { success, result } = await this.chatModel.getC2CCurrentLive(userID);
    if (success && !result) return this.currentLiveEntity;
    if (!result?.living) return null;
    return GetGroupCurrentLiveResEntity.fromJson({
      roomId: String(result.roomId ?? ''),
      liveId: String(result.liveId ?? ''),
      hostId: userID,
      hostName: showName,
      hostFaceUrl: result.callerAvatar ?? '',
    });
  }

  /** Marks the chat as read. Messages that arrive during the request are covered by one more request. */
  private async markAsRead() {
    this.hasUnmarked = true;
    if (this.isMarking) return;
    this.isMarking = true;
    while (this.hasUnmarked) {
      this.hasUnmarked = false;
      await AppImClient.instance.messageManager
        .markMessageAsRead(this.chatArg)
        .catch(({ code }: ChannelError) => {
          if (code === NO_SUCH_GROUP) this.setConversationAvaliable(false);
        });
    }
    this.isMarking = false;
  }

  /** Applies status notices. Any user can send custom messages, so check the chat and the sender. */
  private obeyNotice(message: MessageEntity) {
    const content = CustomMessageUtil.read(message);
    if (!content) return;
    const type = CustomMessageUtil.getCustomMessageType(content);
    const status = message.groupID && groupStatusOf(type);
    if (status) {
      this.status = status;
      this.canSendMessage = status === GroupStatus.open;
    }
    if (message.sender === PLATFORM) this.serverStatus = serviceStatusOf(type) ?? this.serverStatus;
    const isOrder = type === (message.groupID ? 'group_share_order_card' : 'single_share_order_card');
    if (isOrder && paramsOf(content)?.orderId === this.curChatOrderEntity?.orderId)
      this.curChatOrderEntity = null;
  }
}
