import type { MessageEntity, MessageSendFailEntity } from '@/easy_im/entity/message_entity';
import { LogUtil } from '@/platform/log_util';
import { SpUtil } from '@/vesk_base/utils/sp_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

import { LiveMessageType } from '../../../entity/live/live_message_entities';
import type { RoomLiveMediaVO } from '../../../entity/live/roll_live_entity';
import {
  CanScrollRollLiveEvent,
  ImVideoChangeTypeEvent,
  LiveEndEvent,
  ShowLiveWindowEvent,
} from '../../../event/live_event';
import { imContext } from '../../../im_context';
import { CustomMessageUtil } from '../../../utils/custom_message_util';
import { liveAnchorId, liveGroupId } from '../../../utils/live/live_ids';
import { LiveMembership } from '../../../utils/live/live_membership';
import { type LiveContext, PubLiveGioManage } from '../../../utils/live/pub_live_gio_manage';
import { PublicLiveHeatBeatUtils } from '../../../utils/live/public_live_heat_beat_utils';
import { readExtension, readNotice } from './group_fields';
import { LiveIm } from './live_im';
import { hostNameOf, type PublicLiveArg } from './public_live_arg';
import { RoomCounters } from './room_counters';

const GUIDE_SEEN = 'pub_live_first_use';
/** Milliseconds for which the guide to hiding the controls stays visible after the video has started. */
const GUIDE_TIME = 5000;
const SENDER_MUTED = 20012;

/** The pages of the pager with which the user hides the controls. */
export enum ScreenPage {
  cleared = 0,
  controls = 1,
}

/** A user who co-streams with the anchor. */
export interface PubLiveAppBarUserInfo {
  userId: string | null;
  name: string | null;
  avatar: string | null;
  isOpenVideo: boolean;
  isOpenAudio: boolean;
  isSpeaking: boolean;
}

type Settable =
  'isShowLoadWidget' | 'isNeedFullScreen' | 'scrPagIdx' | 'isOpenVideo' | 'isOpenAuido' | 'isFrontCamera';

/** A public live room, from the view of a viewer. */
export class PubLiveVm extends ViewStateModel {
  readonly live: RoomLiveMediaVO | null;
  /** Empty if the live has no room. */
  readonly roomId: string;
  readonly groupId: string;
  readonly hostTencentId: string;
  readonly userId = imContext.tid ?? '';
  readonly analytics: LiveContext;
  readonly im: LiveIm;
  readonly counters: RoomCounters;
  /** The user's name in the room's group. */
  selfNickName: string | null = null;

  enterRoomNum = '';
  notification = '';
  /** The user is muted. */
  isForbidden = false;
  /** The anchor accepts requests to co-stream. */
  isApplyFor = true;

  waitingQueueUserIds: readonly string[] = [];
  /** The user is co-streaming. */
  isConnecting = false;
  mettingUserList: readonly PubLiveAppBarUserInfo[] = [];
  /** Increases with each change of `mettingUserList` or its entries, so that selectors notice the change. */
  mettingUserChangeStatus = -1;
  isOpenVideo = false;
  isOpenAuido = true;
  isFrontCamera = true;
  /** The anchor's shared screen is shown in full screen. */
  isNeedFullScreen = false;

  /** Despite its name: true when the user has seen the guide. */
  isFirstEnterLive = SpUtil.getInt(GUIDE_SEEN) === 1;
  isShowLoadWidget = true;
  scrPagIdx = ScreenPage.controls;

  /** False when the room closes, but the floating window still needs its group and heartbeat. */
  private isNeedQuitGroup = true;
  private holdsFeed = false;

  constructor(readonly publicLiveArg: PublicLiveArg) {
    super();
    this.live = publicLiveArg.liveItem.roomLiveMediaVO;
    this.roomId = String(this.live?.roomId ?? '');
    this.groupId = liveGroupId(this.roomId);
    this.hostTencentId = liveAnchorId(this.roomId);
    this.im = new LiveIm(this.groupId, this.hostTencentId);
    this.counters = new RoomCounters(this.roomId);
    this.analytics = {
      liveId: this.roomId,
      businessType: this.live?.typeTag ?? '',
      liveName: this.live?.title ?? '',
      pageSource: publicLiveArg.fromRouteName,
      hostName: hostNameOf(this.live),
      hostId: this.hostTencentId,
      recordId: String(this.live?.liveId ?? ''),
    };
  }

  /** Whether the user may ask to co-stream. */
  get operating() {
    return this.isApplyFor && !this.isForbidden;
  }

  /** The user's place in the queue, from 1 on; -1 if the user is not in it. */
  get mySelfMettingPosition() {
    return this.waitingQueueUserIds.indexOf(this.userId) + 1 || -1;
  }

  get isSelfApplicationMetting() {
    return this.mySelfMettingPosition > 0;
  }

  initData() {
    PubLiveGioManage.enterLive(this.analytics);
    this.counters.start();
  }

  set(change: Partial<Pick<PubLiveVm, Settable>>) {
    Object.assign(this, change);
    this.changed();
  }

  /** Called when the user has joined the room's group. */
  async onJoined() {
    this.sendHeartbeatMessage();
    this.selfNickName = await this.im.getOwnNickName();
  }

  sendHeartbeatMessage() {
    PublicLiveHeatBeatUtils.getInstance.startSendHeartbeatMessage(this.groupId, this.analytics);
  }

  /** Called when the live is over. The feed then replaces the room with the end page. */
  endLive() {
    PublicLiveHeatBeatUtils.getInstance.endSendHeartbeatMessage(this.groupId);
    VeskApplication.eventBus.fire(new LiveEndEvent(this.live?.liveId ?? null));
  }

  /**
   * Continues the live in the floating window, while another page covers the room (`staysOpen`) or after it has closed.
   */
  showWindow({ staysOpen }: { staysOpen: boolean }) {
    const { onePageData, liveItem, currentType, typeList, fromRouteName } = this.publicLiveArg;
    if (!staysOpen) this.leaveToWindow();
    VeskApplication.eventBus.fire(
      new ShowLiveWindowEvent(
        onePageData,
        liveItem,
        this.groupId,
        currentType,
        typeList,
        fromRouteName,
        staysOpen,
      ),
    );
  }

  /** Keeps the user in the room's group when the room closes, because the floating window goes on with the live. */
  leaveToWindow() {
    this.isNeedQuitGroup = false;
  }

  // The queue, and the co-streamers.

  setWaitingQueueUserIds(userIds: readonly string[] | null) {
    if (!userIds) return;
    this.waitingQueueUserIds = userIds;
    this.changed();
  }

  addDataToWaitingQueueUserIds() {
    if (!this.isSelfApplicationMetting)
      this.setWaitingQueueUserIds([...this.waitingQueueUserIds, this.userId]);
  }

  removeDataFromWaitingQueueUserIds() {
    this.setWaitingQueueUserIds(this.waitingQueueUserIds.filter(it => it !== this.userId));
  }

  setConnecting(isConnecting: boolean) {
    LogUtil.v(`--------是否正在连麦${isConnecting}`);
    imContext.isLiveConnecting = this.isConnecting = isConnecting;
    if (!isConnecting) this.isNeedFullScreen = false;
    this.changed();
  }

  resetAudioVideoPrepositionStatus() {
    this.set({ isOpenAuido: true, isOpenVideo: false, isFrontCamera: true });
  }

  setMettingUserList(users: readonly PubLiveAppBarUserInfo[]) {
    this.mettingUserList = users;
    this.mettingUserChangeStatus++;
    this.changed();
  }

  updateConnectUserStatus(
    userId: string,
    change: Partial<Pick<PubLiveAppBarUserInfo, 'isOpenAudio' | 'isOpenVideo' | 'isSpeaking'>>,
  ) {
    const user = this.mettingUserList.find(it => it.userId === userId);
    if (!user || Object.entries(change).every(([key, value]) => user[key as keyof typeof change] === value))
      return;
    this.setMettingUserList(this.mettingUserList.map(it => (it === user ? { ...it, ...change } : it)));
  }

  // Callbacks of the message service.

  onMessageSendFail({ code }: MessageSendFailEntity) {
    if (code !== SENDER_MUTED) return;
    this.isForbidden = true;
    this.changed();
  }

  /** A heartbeat that has been sent proves that the user is no longer muted. There is no event that says so. */
  onMessageSendSucc(message: MessageEntity) {
    if (!this.isForbidden || CustomMessageUtil.read(message)?.type !== LiveMessageType.heartbeat) return;
    this.isForbidden = false;
    this.changed();
  }

  handleGroupInfoChange(text: string | null) {
    const fields = readExtension(text);
    if (!fields) return;
    this.enterRoomNum = fields.viewers ?? this.enterRoomNum;
    this.isApplyFor = fields.takesApplications;
    if (fields.shareType !== undefined)
      VeskApplication.eventBus.fire(new ImVideoChangeTypeEvent(fields.shareType));
    this.changed();
  }

  handleGroupNotifitionInfo(text: string | null) {
    this.notification = readNotice(text) ?? this.notification;
    this.changed();
  }

  // The guide.

  autoFirstEnterLiveStatus() {
    if (this.isFirstEnterLive) return;
    const timer = setTimeout(() => this.setFirstEnterLiveStatue(), GUIDE_TIME);
    this.addStop(() => clearTimeout(timer));
  }

  setFirstEnterLiveStatue() {
    void SpUtil.putInt(GUIDE_SEEN, 1);
    this.isFirstEnterLive = true;
    this.changed();
  }

  override dispose() {
    this.holdFeed(false);
    super.dispose();
    this.counters.dispose();
    PubLiveGioManage.endLive(this.analytics);
    if (this.isNeedQuitGroup) LiveMembership.leave(this.groupId);
  }

  private changed() {
    if (this.disposed) return;
    this.holdFeed(this.isConnecting || this.isSelfApplicationMetting);
    this.notifyListeners({ refreshVM: false });
  }

  private holdFeed(holds: boolean) {
    if (holds === this.holdsFeed) return;
    this.holdsFeed = holds;
    VeskApplication.eventBus.fire(new CanScrollRollLiveEvent(!holds));
  }
}
