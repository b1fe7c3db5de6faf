/*
 * Connects one room with the message service. It registers itself as a listener, logs in, joins
 * the group, and from then on passes on the events that concern this room: chat messages to the
 * chat view model, changes of the group and results of sending to the room's view model. The same
 * join runs again after a reconnect. Since the room can close during each wait, `isListening` is
 * checked again after it.
 */
import {
  type GroupChangedEntity,
  GroupChangedInfoTypeEnum,
  type GroupDismissedOrRecycledEntity,
  type GroupMemberEnterEntity,
} from '@/easy_im/entity/group_entity';
import {
  type MessageEntity,
  type MessageSendFailEntity,
  MessageStatusEnum,
} from '@/easy_im/entity/message_entity';
import { ImClient } from '@/easy_im/im_client';
import type { ImConnectionListener, ImGroupListener, ImMessageListener } from '@/easy_im/listeners';
import type { ChannelError } from '@/platform/native/channel';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';

import { ImPublicLiveChange } from '../../../event/live_event';
import { ImErrorUtil } from '../../../utils/error_util';
import { AppImClient } from '../../../utils/im/app_im_client';
import { LiveMembership } from '../../../utils/live/live_membership';
import type { PubLiveMsgActionVm } from '../chat/pub_live_msg_action_vm';
import { handleCustomeC2CMessage, handleGroupMessage } from '../chat/room_messages';
import { EXTENSION, LIVE_URL } from './group_fields';
import type { PubLiveVm } from './pub_live_vm';

/**
 * Codes are compared as texts, the form in which `ChannelError` carries them here.
 */
const NO_SUCH_GROUP = '10010';
const BAD_GROUP = '10015';
const FAULT = '程序异常，请重新进入尝试';

/** Joins a room's group, and forwards the events of the message service. */
export class PubLivePageIm implements ImConnectionListener, ImMessageListener, ImGroupListener {
  /**
   * Also serves as the sign that the room is open: true from the first `initGroupIm` until
   * `dispose`.
   */
  private isListening = false;

  constructor(
    private readonly room: PubLiveVm,
    private readonly chat: PubLiveMsgActionVm,
    /** Called when the connection to the message service is back. */
    readonly onConnected: () => void,
  ) {}

  /**
   * Joins the room's group. Resolves to whether the user is in the group and the room is still open. If the room closes
   * meanwhile, the user leaves the group again. With `isQuiet`, as after a reconnect, no errors are shown.
   */
  async initGroupIm({ isQuiet = false } = {}): Promise<boolean> {
    // Registers before the join, so that events arriving meanwhile are not lost, and only once,
    // because each reconnect comes through here again.
    if (!this.isListening) {
      this.isListening = true;
      ImClient.instance.addConnectionListener(this);
      ImClient.instance.addMessageListener(this);
      ImClient.instance.addGroupListener(this);
    }
    const user = await AppImClient.instance.loginManager
      .getLoginUser()
      .catch(error => ImErrorUtil.handleImException(error));
    // Has to come before the check of `user`, or a room that is already closed would still show a
    // toast.
    if (!this.isListening) return false;
    if (!user) {
      if (!isQuiet) ToastUtil.showNegativeToast(FAULT);
      return false;
    }
    try {
      // The callback lets the membership code ask at the end of a slow join whether the room still
      // wants it.
      await LiveMembership.join(this.room.groupId, () => this.isListening);
    } catch (error) {
      if (this.isListening) this.onJoinFailed(error, isQuiet);
      return false;
    }
    // `onJoined` starts the heartbeat, so it must not run for a closed room. It also waits for the
    // nickname, during which the room may close; the flag is therefore read anew for the result.
    if (this.isListening) await this.room.onJoined();
    return this.isListening;
  }

  /**
   * Does not leave the group. `PubLiveVm.dispose` decides that, because the floating window may
   * still need it.
   */
  dispose() {
    this.isListening = false;
    ImClient.instance.removeConnectionListener(this);
    ImClient.instance.removeMessageListener(this);
    ImClient.instance.removeGroupListener(this);
  }

  onNewMessage(message: MessageEntity) {
    const { groupID, userID, sender, status } = message;
    const { groupId, hostTencentId } = this.room;
    // Group messages count only once their status is `SendSucc`. Direct messages are accepted from
    // the anchor alone.
    if (groupID === groupId && status === MessageStatusEnum.SendSucc) handleGroupMessage(this.chat, message);
    else if (!groupID && userID === hostTencentId && sender === hostTencentId)
      handleCustomeC2CMessage(this.chat, message);
  }

  onMessageSendSucc(message: MessageEntity) {
    this.room.onMessageSendSucc(message);
  }

  onMessageSendFail(failure: MessageSendFailEntity) {
    this.room.onMessageSendFail(failure);
  }

  onMemberEnter({ groupID, memberList }: GroupMemberEnterEntity) {
    if (groupID === this.room.groupId) this.chat.onMemberEnter(memberList ?? []);
  }

  onGroupDismissed({ groupID }: GroupDismissedOrRecycledEntity) {
    if (groupID === this.room.groupId) this.room.endLive();
  }

  onGroupInfoChanged({ groupID, changInfo }: GroupChangedEntity) {
    // Gives false for another group and undefined for an empty list; both end the method.
    const change = groupID === this.room.groupId && changInfo?.[0];
    if (!change) return;
    const { type, key, value } = change;
    if (type === GroupChangedInfoTypeEnum.Notification) this.room.handleGroupNotifitionInfo(value);
    if (type !== GroupChangedInfoTypeEnum.Custom) return;
    if (key === EXTENSION) this.room.handleGroupInfoChange(value);
    if (key === LIVE_URL) VeskApplication.eventBus.fire(new ImPublicLiveChange(value ?? ''));
  }

  private onJoinFailed(error: unknown, isQuiet: boolean) {
    const { code } = error as Partial<ChannelError>;
    if (code === undefined) return;
    // Comes before the check of `isQuiet`, because a reconnect may be the first to find out that
    // the live has ended.
    if (code === NO_SUCH_GROUP) return this.room.endLive();
    if (isQuiet) return;
    if (code === BAD_GROUP) return ToastUtil.showNegativeToast('非法群');
    ImErrorUtil.handleImException(error);
    ToastUtil.showNegativeToast(FAULT);
  }
}
