import { stayAlive } from '@/platform/app/stay_alive';
import { LogUtil } from '@/platform/log_util';
import { TrtcAudioRoute } from '@/trtc_plugin/trtc_audio';
import { TrtcVideo } from '@/trtc_plugin/trtc_video';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';

import { BUSY_ROOM, CallType, type RoleType, type RtcMemberEntity } from '../../entity/calls/call_entities';
import {
  CurrentUserEnterRoomEvent,
  CurrentUserExitRoomEvent,
  RemoteUserEnterRoomEvent,
  RemoteUserLeaveRoomEvent,
  UserAudioAvailableEvent,
  UserVideoAvailableEvent,
} from '../../event/rtc_events';
import { TimerSingletonUtil } from './timer_singleton_util';
import { TrtcUtil } from './trtc_util';

/** The part of `OTOCallViewModel` that is used here, where it cannot be imported (import cycle). */
interface CallViewModel {
  readonly hasEnded: boolean;
  onEnterFailed(): void;
  openAudio(): void;
  setAudioRoute(route: TrtcAudioRoute): void;
  reset(): void;
}

/** The members and the state of the current call. There is one call at a time. */
export class IMRtcManager {
  static readonly instance = new IMRtcManager();

  roomId: number | null = null;
  callType: CallType | null = null;
  roleType: RoleType | null = null;
  otoCallViewModel: CallViewModel | null = null;
  ownEntity: RtcMemberEntity | null = null;
  otherEntity: RtcMemberEntity | null = null;
  /** The user's own camera fills the screen. */
  isMainView = false;
  /** For analytics events. */
  chatId: string | null = null;
  serviceId: string | null = null;

  private stopKeepAlive: (() => void) | null = null;
  private hasAudioRoute = false;

  /** True from the first ring until the reason for the end of the call is no longer shown. */
  get isCalling() {
    return this.roomId !== null && this.roomId !== BUSY_ROOM;
  }

  /** Takes over the TRTC engine for the call. */
  initTRTC() {
    TrtcUtil.instance.init(this, {
      onEnterRoom: result => {
        if (result <= 0) {
          ToastUtil.show(`进入房间失败，错误码${result}`);
          return this.otoCallViewModel?.onEnterFailed();
        }
        LogUtil.v('我进入房间');
        this.stopKeepAlive ??= stayAlive('通话中', '点击返回通话');
        VeskApplication.eventBus.fire(new CurrentUserEnterRoomEvent());
      },
      onExitRoom() {
        LogUtil.v('我退出房间');
        VeskApplication.eventBus.fire(new CurrentUserExitRoomEvent());
      },
      onRemoteUserEnterRoom: userId => {
        LogUtil.v(`进入房间:${userId}`);
        this.otoCallViewModel?.openAudio();
        const isVideo = this.callType === CallType.VideoType;
        // Only once: if the other user reconnects, keep the speaker or earpiece that this user has chosen meanwhile.
        if (!this.hasAudioRoute)
          this.otoCallViewModel?.setAudioRoute(isVideo ? TrtcAudioRoute.speaker : TrtcAudioRoute.earpiece);
        this.hasAudioRoute = true;
        VeskApplication.eventBus.fire(new RemoteUserEnterRoomEvent());
      },
      onRemoteUserLeaveRoom(userId) {
        LogUtil.v(`${userId}离开房间`);
        VeskApplication.eventBus.fire(new RemoteUserLeaveRoomEvent(userId));
      },
      onUserVideoAvailable: (userId, available) => {
        LogUtil.v(userId + (available ? '可以视频拉主流流' : '停止视频拉主流'));
        this.followVideo(available);
        VeskApplication.eventBus.fire(new UserVideoAvailableEvent());
      },
      onUserAudioAvailable(userId, available) {
        LogUtil.v(`${userId}音频拉流++++++`);
        VeskApplication.eventBus.fire(new UserAudioAvailableEvent(userId, available));
      },
    });
  }

  destroy() {
    this.stopKeepAlive?.();
    this.stopKeepAlive = null;
    TimerSingletonUtil.instance.cancel();
    this.roomId = this.callType = this.roleType = this.ownEntity = this.otherEntity = null;
    this.isMainView = this.hasAudioRoute = false;
    this.otoCallViewModel?.reset();
  }

  private followVideo(available: boolean) {
    const other = this.otherEntity;
    if (!other) return;
    other.isVideoAvailable = available;
    if (!available) return void TrtcVideo.stopRemoteView(other.userId);
    if (other.viewId === null) return;
    LogUtil.v(`开始拉${other.userId}主流,viewID为${other.viewId}`);
    void TrtcVideo.startRemoteView(other.userId, other.viewId);
  }
}
