import { type MessageEntity, MessageStatusEnum as Status } from '@/easy_im/entity/message_entity';
import { type MessageNode, TextMessageNode } from '@/easy_im/entity/message_node';
import { ImClient } from '@/easy_im/im_client';
import type { ImMessageListener } from '@/easy_im/listeners';
import { permissions } from '@/platform/device/permissions';
import { LogUtil } from '@/platform/log_util';
import { PermissionGroup, PermissionUtil } from '@/vesk_base/utils/permission_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { UuidUtil } from '@/vesk_base/utils/uuid_util';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

import { ChatMessageEntity } from '../../entity/chat/chat_message_entity';
import { LiveMessageType } from '../../entity/live/live_message_entities';
import { IMPrivateEvent, IMPrivateType } from '../../event/live_event';
import { ConversationUtil } from '../../utils/conversation_util';
import { CustomMessageUtil } from '../../utils/custom_message_util';
import { ImErrorUtil } from '../../utils/error_util';
import { SelectFilesUtil } from '../../utils/files/select_files_util';
import { SendFilesUtil } from '../../utils/files/send_files_util';
import { AppImClient } from '../../utils/im/app_im_client';
import { makeEcho } from '../chat/model/local_echo';
import { kindOf, nameOfKind } from '../chat/model/message_kinds';
import { getImgUrl, getMsgContent } from '../live/chat/public_live_entity';

type Flag = 'isOpenVideo' | 'isOpenAuido' | 'isFrontCamera' | 'isOpenRemark' | 'isCanRemark';

const SWITCHES = {
  isOpenAuido: IMPrivateType.TYPE_AUDIO,
  isOpenVideo: IMPrivateType.TYPE_VIEDO,
  isFrontCamera: IMPrivateType.TYPE_CAMERA,
};

/** The chat of a private room since the user has entered, and the state of the switches in its button bar. */
export class PrivateLiveVm extends ViewStateModel implements ImMessageListener {
  /** Oldest first. */
  readonly messageList: ChatMessageEntity[] = [];

  isOpenVideo = false;
  isOpenAuido = true;
  isFrontCamera = true;
  /** Marking mode: a tap on the shared screen places a mark. */
  isOpenRemark = false;
  /** The host shares a screen, so marking is possible. */
  isCanRemark = false;

  /** The user is typing, so a text field replaces the button bar. */
  isEditing = false;
  text = '';

  constructor(
    readonly groupId: string | null,
    readonly anchorId: string | null,
    readonly userId: string | null,
    private readonly onSwitch: (event: IMPrivateEvent) => void,
  ) {
    super();
  }

  initData() {
    ImClient.instance.addMessageListener(this);
    this.addStop(() => ImClient.instance.removeMessageListener(this));
  }

  // Bar: switches and text field.

  set(change: Partial<Record<Flag, boolean>>) {
    Object.assign(this, change);
    this.notifyListeners();
  }

  /** Flips a switch and applies it to the room. The user can change between cameras only while the camera is on. */
  toggle(flag: keyof typeof SWITCHES) {
    if (flag === 'isFrontCamera' && !this.isOpenVideo) return;
    this.set({ [flag]: !this[flag] });
    this.onSwitch(new IMPrivateEvent(SWITCHES[flag], this[flag]));
  }

  setKeyboardState(isEditing: boolean) {
    this.isEditing = isEditing;
    this.notifyListeners({ refreshVM: false });
  }

  setText(text: string) {
    this.text = text;
    this.notifyListeners({ refreshVM: false });
  }

  /** Sends the typed text without trimming it. */
  async sendImTextMessage() {
    if (!this.text) return;
    const [node, uuid] = [TextMessageNode.of(this.text), UuidUtil.getUUid()];
    this.text = '';
    this.generateSendingMessage(node, uuid);
    await this.sendMessage(node, uuid);
  }

  async checkStoragePermission() {
    const [storage] = PermissionUtil.devicePermissions([PermissionGroup.storage]);
    if (!storage || (await permissions.request(storage))) return true;
    ToastUtil.show('没有权限，需要开启');
    return false;
  }

  /** Lets the user pick a picture and sends it. Returns false if the user has picked none. */
  async sendImImgOfSelectImg() {
    const picked = await SelectFilesUtil.sendImImgOfSelectImg({ maxAssets: 1 });
    if (!picked.length || this.disposed) return false;
    await SendFilesUtil.sendImCustomMessage(picked, {
      onEcho: (node, uuid) => this.generateSendingMessage(node, uuid),
      onFail: uuid => this.patch(it => it.uuid === uuid, { status: Status.SendFail }),
      onSend: (node, uuid) => void this.sendMessage(node, uuid),
    });
    return true;
  }

  // Callbacks of the message service.

  onNewMessage(message: MessageEntity) {
    if (CustomMessageUtil.read(message)?.type === LiveMessageType.evaluation) return;
    const { groupId, userId } = this;
    const chat =
      groupId && message.groupID === groupId
        ? { groupID: groupId }
        : userId && message.userID === userId && { userID: userId };
    if (!chat) return;
    this.append(new ChatMessageEntity({ messageEntity: message }));
    AppImClient.instance.messageManager.markMessageAsRead(chat).catch(error => LogUtil.v(error));
  }

  onMessageRevoked(msgID: string) {
    this.patch(it => it.messageEntity.msgID === msgID, { status: Status.LocalRevoked });
  }

  // Contents of the message rows.

  handlerMessageDataForIndex(index: number) {
    const message = this.readableAt(index);
    if (!message || getImgUrl(message)) return '';
    // Names what this chat cannot show: files, voices and videos, and the user's own picture during its upload.
    const name = nameOfKind(kindOf(message));
    return getMsgContent(message) || (name ? `[${name}]` : '');
  }

  handlerMessageNickNameForIndex(index: number) {
    const message = this.messageList[index]?.messageEntity;
    return message?.nickName || message?.sender || null;
  }

  handlerIsAnchor(index: number) {
    return !!this.anchorId && this.messageList[index]?.messageEntity.sender === this.anchorId;
  }

  getMessageImageUrl(index: number) {
    const message = this.readableAt(index);
    return message && getImgUrl(message);
  }

  getImageList() {
    return this.messageList.flatMap((_, index) => this.getMessageImageUrl(index) ?? []);
  }

  private readableAt(index: number) {
    const message = this.messageList[index]?.messageEntity;
    const isGone = message?.status === Status.HasDeleted || message?.status === Status.LocalRevoked;
    return message && !isGone ? message : null;
  }

  /** Shows the user's message before it has been sent (optimistic message). */
  private generateSendingMessage(node: MessageNode, uuid: string) {
    const { messageEntity } = makeEcho(node, { groupID: this.groupId, userID: this.userId }, {});
    this.append(new ChatMessageEntity({ uuid, messageEntity }));
  }

  private async sendMessage(node: MessageNode, uuid: string) {
    const { groupId, userId } = this;
    try {
      const to = groupId ? { groupID: groupId } : { receiver: userId ?? '' };
      const msgID = await AppImClient.instance.messageManager.sendMessage({ ...to, node });
      this.patch(it => it.uuid === uuid, { msgID, node });
    } catch (error) {
      const conversationID = groupId ? ConversationUtil.getConversationIdByGroupId(groupId) : (userId ?? '');
      ImErrorUtil.handleImException(error, { conversationID });
    }
  }

  private append(entry: ChatMessageEntity) {
    this.messageList.push(entry);
    this.notifyListeners();
  }

  private patch(isMeant: (entry: ChatMessageEntity) => boolean, change: Partial<MessageEntity>) {
    const entry = this.messageList.find(isMeant);
    if (!entry) return;
    Object.assign(entry.messageEntity, change);
    this.notifyListeners();
  }
}
