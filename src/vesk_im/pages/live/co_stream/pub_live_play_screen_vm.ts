import { LogUtil } from '@/platform/log_util';
import { TrtcAudio } from '@/trtc_plugin/trtc_audio';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

import { TrtcViewEntity } from '../../../entity/live/trtc_view_entity';
import {
  type IMLianMaiMoreEvent,
  IMLianMaiMoreType,
  ImPublicLiveChange,
  ImVideoChangeTypeEvent,
  VideoPlayerInitializedEvent,
} from '../../../event/live_event';
import { liveStreamUrl } from '../../../utils/live/live_ids';
import { PubLiveGioManage } from '../../../utils/live/pub_live_gio_manage';
import { PublicStreamViewUtil } from '../../../utils/live/public_stream_view_util';
import { IMRtcManager } from '../../../utils/rtc/im_rtc_manager';
import { TrtcUtil } from '../../../utils/rtc/trtc_util';
import { readExtension } from '../room/group_fields';
import type { PubLiveVm } from '../room/pub_live_vm';
import { PubLiveTRTCManager } from './pub_live_trtc_manager';
import { USUAL_SHARE_TYPE } from './stream_layout';

const BY_VOICE = '语音';

/** The video of a live room: one mixed stream for a viewer, and a stream per person while the user co-streams. */
export class PubLivePlayScreenVm extends ViewStateModel {
  /** False for a moment to remount the player, so that it starts again. */
  isShowLiveView = true;
  shareType: string | null = null;
  externalPlayUrl: string | null = null;
  /** The streams of the cameras: the anchor's first, the user's own last. */
  streamEntityList: readonly TrtcViewEntity[] = [];
  /** The anchor's shared screen. */
  subStream: TrtcViewEntity | null = null;

  /** The player has started to show a picture. */
  private isRunning = false;
  private callTimer?: ReturnType<typeof setInterval>;
  private restartTimers: ReturnType<typeof setTimeout>[] = [];

  constructor(readonly pubLiveVm: PubLiveVm) {
    super();
  }

  initData() {
    void this.getShareTypeAndExternalPlayUrl();
    this.on(VideoPlayerInitializedEvent, () => {
      this.isRunning = true;
      this.showPicture();
    });
    this.on(ImPublicLiveChange, ({ url }) => this.playFrom(url));
    this.on(ImVideoChangeTypeEvent, ({ type }) => {
      if (type && type === this.shareType) return LogUtil.v('重复的屏幕模式发送过来  不改变视图');
      this.shareType = type;
      this.showPicture();
      // The stream takes some seconds to change its layout, so the player must not restart earlier.
      this.restartPlayer(2000, 3500);
    });
  }

  override dispose() {
    this.hangUp();
    this.restartTimers.forEach(clearTimeout);
    super.dispose();
  }

  getPlayUrl() {
    return liveStreamUrl(this.pubLiveVm.roomId);
  }

  async getShareTypeAndExternalPlayUrl() {
    const info = await this.pubLiveVm.im.getGroupInfo();
    if (!info || this.disposed) return;
    // Set before `handleGroupInfoChange`, whose event would otherwise count as a change and restart the player.
    this.shareType = readExtension(info.extension)?.shareType || this.shareType;
    this.externalPlayUrl = info.liveUrl || this.externalPlayUrl;
    this.pubLiveVm.handleGroupInfoChange(info.extension);
    this.showPicture();
    this.notifyListeners();
  }

  /** Loads what has changed during a gap in the connection, and handles it like a new event. */
  async catchUp() {
    const info = await this.pubLiveVm.im.getGroupInfo();
    if (!info || this.disposed) return;
    this.pubLiveVm.handleGroupInfoChange(info.extension);
    const url = info.liveUrl ?? '';
    if (url !== (this.externalPlayUrl ?? '')) this.playFrom(url);
  }

  /** Sets the usual layout for a room whose own layout, the `shareType`, could not be loaded. */
  setUsualShape() {
    if (this.shareType || this.disposed) return;
    this.shareType = USUAL_SHARE_TYPE;
    this.showPicture();
    this.notifyListeners();
  }

  /** Shows the video once it plays and its `shareType` is known. Without that, the player is only one pixel high. */
  private showPicture() {
    const room = this.pubLiveVm;
    if (!this.isRunning || !this.shareType || !room.isShowLoadWidget) return;
    room.set({ isShowLoadWidget: false });
    room.autoFirstEnterLiveStatus();
  }

  private playFrom(url: string) {
    if (url && url === this.externalPlayUrl) return LogUtil.v('重复的直播URL发过来，直接返回');
    this.externalPlayUrl = url;
    this.restartPlayer(0, 300);
  }

  private restartPlayer(hideAfter: number, showAfter: number) {
    if (this.pubLiveVm.isConnecting) return;
    const show = (isShown: boolean) => () => {
      this.isShowLiveView = isShown;
      this.notifyListeners();
    };
    this.restartTimers.forEach(clearTimeout);
    this.restartTimers = [setTimeout(show(false), hideAfter), setTimeout(show(true), showAfter)];
  }

  // The streams.

  addMainStreamWithUserId(userId: string) {
    const streams = [...this.streamEntityList];
    if (streams.some(it => it.userId === userId)) return;
    const { hostTencentId, userId: ownId } = this.pubLiveVm;
    const afterHost = streams[0]?.userId === hostTencentId ? 1 : 0;
    const place = userId === ownId ? streams.length : userId === hostTencentId ? 0 : afterHost;
    streams.splice(place, 0, new TrtcViewEntity(userId));
    this.streamEntityList = streams;
    this.notifyListeners();
  }

  removeMainStreamWithUserId(userId: string) {
    const stream = this.streamEntityList.find(it => it.userId === userId);
    if (!stream) return;
    PublicStreamViewUtil.instance.destroyView(stream);
    this.streamEntityList = this.streamEntityList.filter(it => it !== stream);
    this.notifyListeners();
  }

  addSubStreamWithUserId(userId: string) {
    this.subStream ??= new TrtcViewEntity(userId, true);
    this.notifyListeners();
  }

  removeSubStream() {
    if (this.subStream) PublicStreamViewUtil.instance.destroyView(this.subStream);
    this.subStream = null;
    this.pubLiveVm.set({ isNeedFullScreen: false });
    this.notifyListeners();
  }

  private removeAllStream() {
    this.removeSubStream();
    for (const { userId } of this.streamEntityList) this.removeMainStreamWithUserId(userId);
  }

  /** Applies a switch that the user has changed in the co-streamer's menu. */
  followSwitch({ type, value: isOn }: IMLianMaiMoreEvent) {
    const room = this.pubLiveVm;
    if (!room.isConnecting) return;
    switch (type) {
      case IMLianMaiMoreType.TYPE_VIEDO:
        ToastUtil.show(isOn ? '视频已开启' : '视频已关闭');
        room.updateConnectUserStatus(room.userId, { isOpenVideo: isOn });
        return isOn
          ? this.addMainStreamWithUserId(room.userId)
          : this.removeMainStreamWithUserId(room.userId);
      case IMLianMaiMoreType.TYPE_AUDIO:
        ToastUtil.show(isOn ? '声音已开启' : '声音已关闭');
        room.updateConnectUserStatus(room.userId, { isOpenAudio: isOn, isSpeaking: false });
        return void TrtcAudio.muteLocalAudio(!isOn);
      case IMLianMaiMoreType.TYPE_CAMERA:
        return PubLiveTRTCManager.instance.switchCamera();
    }
  }

  // Start and end of co-streaming.

  /**
   * Starts to co-stream after the user has accepted the invitation. The anchor may have withdrawn it (`isWithdrawn`)
   * while the system was asking for the microphone.
   */
  async chooseAudioConnect(isWithdrawn = () => false) {
    const room = this.pubLiveVm;
    const isCalling = () => IMRtcManager.instance.isCalling;
    const hasMicrophone = isCalling() || (await TrtcUtil.requestMicPermission());
    if (this.disposed || room.isConnecting || isWithdrawn()) return;
    if (isCalling()) {
      ToastUtil.show('请先挂断音视频通话再进行连麦!');
      return this.sendC2CRefuseLiMaiMessage();
    }
    // No `await` from here to `setConnecting`: before that, the room's first event would be ignored as stale.
    if (!hasMicrophone || !PubLiveTRTCManager.instance.enterRoom()) return this.sendC2CRefuseLiMaiMessage();
    ToastUtil.show('连麦成功,您可以跟主播进行语音沟通啦');
    room.resetAudioVideoPrepositionStatus();
    room.setConnecting(true);

    const isSent = await room.im.sendC2CAcceptMettingMessage();
    PubLiveGioManage.liveCall(room.analytics, BY_VOICE);
    if (!isSent || !room.isConnecting) return;
    clearInterval(this.callTimer);
    this.callTimer = setInterval(() => PubLiveGioManage.liveCallTime(room.analytics, BY_VOICE, '1'), 1000);
  }

  async sendC2CRefuseLiMaiMessage() {
    this.pubLiveVm.removeDataFromWaitingQueueUserIds();
    await this.pubLiveVm.im.sendRefuseMettingMessage();
  }

  sendCancelQueueMessage() {
    void this.pubLiveVm.im.sendCancalMettingMessage();
    this.pubLiveVm.removeDataFromWaitingQueueUserIds();
  }

  /** Ends co-streaming and tells the anchor. Does nothing if the user is not co-streaming. */
  hangUp() {
    if (!this.pubLiveVm.isConnecting) return;
    this.hostHangUp();
    void this.pubLiveVm.im.sendInitiativeHangupMessage();
    this.pubLiveVm.removeDataFromWaitingQueueUserIds();
  }

  /** Ends co-streaming without telling the anchor, who has hung up. */
  hostHangUp() {
    if (!this.pubLiveVm.isConnecting) return;
    clearInterval(this.callTimer);
    this.removeAllStream();
    PubLiveTRTCManager.instance.exitRoom();
    this.pubLiveVm.setConnecting(false);
  }
}
