import { Platform } from 'react-native';

import { LogUtil } from '@/platform/log_util';
import { TrtcAudio } from '@/trtc_plugin/trtc_audio';
import type { TrtcUserVolume } from '@/trtc_plugin/trtc_event';
import { TRTC_ROLE_ANCHOR, TrtcRoom, TrtcScene } from '@/trtc_plugin/trtc_room';
import { TrtcVideo } from '@/trtc_plugin/trtc_video';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';

import { HostCloseSubStreamEvent } from '../../../event/live_event';
import { imContext } from '../../../im_context';
import { IMRtcManager } from '../../../utils/rtc/im_rtc_manager';
import { startSpeaking } from '../../../utils/rtc/on_air';
import { TrtcUtil } from '../../../utils/rtc/trtc_util';
import type { PubLivePlayScreenVm } from './pub_live_play_screen_vm';

/** Milliseconds between two reports of the users' volumes. */
const VOLUME_PERIOD = 1000;
/** A user with a volume above this one is speaking. */
const SPEAKING = 20;

/** Connects a co-streaming user to the real-time room of the feed's current live, and forwards its events. */
export class PubLiveTRTCManager {
  static readonly instance = new PubLiveTRTCManager();

  /** Belongs to the room that the feed currently shows. */
  private liveContentViewModel: PubLivePlayScreenVm | null = null;
  private leaveAir: (() => void) | null = null;

  /** The current room while the user co-streams, else null: events that arrive later are stale. */
  private get onAir() {
    return this.liveContentViewModel?.pubLiveVm.isConnecting ? this.liveContentViewModel : null;
  }

  configParams(screen: PubLivePlayScreenVm) {
    this.liveContentViewModel = screen;
  }

  disposeConfig(screen: PubLivePlayScreenVm) {
    if (this.liveContentViewModel === screen) this.liveContentViewModel = null;
  }

  /** Takes over the TRTC engine, unless the user is in a call, which needs it. */
  initRtc() {
    if (IMRtcManager.instance.isCalling) return;
    TrtcUtil.instance.init(this, {
      onReplaced: () => this.onAir?.hangUp(),
      onEnterRoom: result => this.onEnterRoom(result),
      // 0 means that the user has left. With any other reason, the TRTC service has removed the user.
      onExitRoom: reason => reason !== 0 && this.onAir?.hangUp(),
      onRemoteUserEnterRoom: userId => LogUtil.v(`进入房间:${userId}`),
      onRemoteUserLeaveRoom: userId => LogUtil.v(`${userId}离开房间`),
      onUserVideoAvailable: (userId, isOpenVideo) => {
        this.onAir?.pubLiveVm.updateConnectUserStatus(userId, { isOpenVideo });
        if (isOpenVideo) this.onAir?.addMainStreamWithUserId(userId);
        else this.onAir?.removeMainStreamWithUserId(userId);
      },
      onUserAudioAvailable: (userId, isOpenAudio) => {
        if (this.onAir) this.onAir.pubLiveVm.updateConnectUserStatus(userId, { isOpenAudio });
        else void TrtcAudio.muteAllRemoteAudio(true);
      },
      onUserSubStreamAvailable: (userId, isShared) => {
        if (userId !== this.onAir?.pubLiveVm.hostTencentId) return;
        if (isShared) return this.onAir.addSubStreamWithUserId(userId);
        VeskApplication.eventBus.fire(new HostCloseSubStreamEvent());
        this.onAir.removeSubStream();
      },
      onUserVoiceVolume: volumes => this.onUserVoiceVolume(volumes),
    });
  }

  /** Enters the real-time room; `onEnterRoom` reports the result. Returns false if the live has no room number. */
  enterRoom(): boolean {
    const roomId = this.liveContentViewModel?.pubLiveVm.roomId;
    if (!roomId) {
      ToastUtil.show('房间号错误,进入房间失败');
      return false;
    }
    // A call may have taken over the engine since the feed was opened.
    this.initRtc();
    const { trtcAppId, tid, userSig } = imContext;
    void TrtcRoom.enterRoom(trtcAppId, tid ?? '', userSig ?? '', Number(roomId), TrtcScene.live, {
      role: TRTC_ROLE_ANCHOR,
    });
    return true;
  }

  exitRoom() {
    this.leaveAir?.();
    this.leaveAir = null;
    if (!TrtcUtil.instance.isOwner(this)) return;
    void TrtcVideo.stopAllRemoteView();
    void TrtcVideo.stopLocalPreview();
    void TrtcAudio.stopLocalAudio();
    void TrtcRoom.exitRoom();
  }

  switchCamera() {
    void TrtcVideo.switchCamera();
  }

  /** Called when the feed has closed. Keeps the engine if the user co-streams in a feed that has opened meanwhile. */
  destroy() {
    if (!this.onAir) TrtcUtil.instance.unInit(this);
  }

  private onEnterRoom(result: number) {
    const screen = this.onAir;
    if (!screen) return;
    if (result <= 0) {
      ToastUtil.show(`进入房间失败，错误码${result}`);
      return screen.hangUp();
    }
    this.leaveAir ??= startSpeaking();
    void TrtcAudio.enableAudioVolumeEvaluation(VOLUME_PERIOD);
    // The user may have muted the microphone while the room was being entered.
    if (!screen.pubLiveVm.isOpenAuido) void TrtcAudio.muteLocalAudio(true);
    void TrtcAudio.startLocalAudio();
  }

  private onUserVoiceVolume(volumes: TrtcUserVolume[]) {
    const room = this.onAir?.pubLiveVm;
    if (!room) return;
    for (const { userId, volume } of volumes) {
      // The SDK also measures a muted microphone. On Android it then reports wrong volumes for the others too.
      if (volume === null || (!room.isOpenAuido && (!userId || Platform.OS === 'android'))) continue;
      room.updateConnectUserStatus(userId || room.userId, { isSpeaking: volume > SPEAKING });
    }
  }
}
