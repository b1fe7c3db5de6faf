import { LogUtil } from '@/platform/log_util';
import { withTimeout } from '@/platform/with_timeout';
import { TrtcAudio } from '@/trtc_plugin/trtc_audio';
import { TrtcRoom, TrtcScene } from '@/trtc_plugin/trtc_room';
import { TrtcVideo } from '@/trtc_plugin/trtc_video';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

import { LiveIsLivingApi } from '../../api/live_is_living_api';
import {
  type ConnectAllScreenEvent,
  HostCloseSubStreamEvent,
  type IMPrivateEvent,
  IMPrivateType,
  PrivateAnchorOffEvent,
} from '../../event/live_event';
import { imContext } from '../../im_context';
import { LiveViewUtil } from '../../utils/live/live_view_util';
import { IMRtcManager } from '../../utils/rtc/im_rtc_manager';
import { startSpeaking } from '../../utils/rtc/on_air';
import { type RoomCallbacks, TrtcUtil } from '../../utils/rtc/trtc_util';
import { Marks } from './marks';
import { PrivateLiveVm } from './private_live_vm';
import { RoomMembers } from './room_members';
import type { PrivateLiveArg } from './routes';

/** Milliseconds between two checks whether a call has ended. */
const CALL_CHECK = 1000;
/** Milliseconds until the retry when the server has not answered whether the room is open. */
const RETRY = 3000;
/** Milliseconds for which the end page waits for the host's avatar. */
const FACE_TIME = 500;

/** Why the room has closed, if the user has not hung up. */
export type RoomEnd = 'stopped' | 'signedOut' | 'notLiving' | 'noPermission';

/** The user's connection to the real-time room of a video consultation. */
export class PrivateRoom extends ViewStateModel {
  readonly chat: PrivateLiveVm;
  readonly people: RoomMembers;
  readonly marks = new Marks();

  isEnterRoom = false;
  isHostMainStream = false;
  /** The host shares a screen. */
  isHostSubStream = false;
  /** The user's own camera is on. */
  isLocalSteam = false;
  isFullScreen = false;
  /** Another page covers the room. */
  isCovered = false;

  private isOver = false;
  private leaveAir: (() => void) | null = null;
  private waiting?: ReturnType<typeof setTimeout>;

  constructor(
    readonly arg: PrivateLiveArg,
    private readonly onEnd: (why: RoomEnd) => void,
  ) {
    super();
    this.chat = new PrivateLiveVm(arg.groupId, arg.hostTencentId, arg.userId, it => this.onSwitch(it));
    this.people = new RoomMembers(arg, () => this.notifyListeners());
  }

  /** False while a call uses the real-time engine: the room must not touch its camera and microphone then. */
  private get hasEngine() {
    return TrtcUtil.instance.isOwner(this);
  }

  async initData() {
    this.chat.initData();
    this.marks.initData();
    this.on(PrivateAnchorOffEvent, event => event.stopped && this.onStopped(event));
    await this.checkServerLivingStatus(this.people.getHostHeaderImg());
  }

  /** Enters or leaves full screen, which only shows a shared screen and not a camera. */
  changeScreen({ isFullScreen }: ConnectAllScreenEvent) {
    this.isFullScreen = isFullScreen && this.isHostSubStream;
    this.notifyListeners();
  }

  /** Leaves the room for good, without entering it again after a call. */
  hangUp() {
    this.isOver = true;
    clearTimeout(this.waiting);
    this.removeTrtc();
  }

  override dispose() {
    this.hangUp();
    this.chat.dispose();
    this.marks.dispose();
    super.dispose();
  }

  private end(why: RoomEnd) {
    if (this.isOver) return;
    this.hangUp();
    this.onEnd(why);
  }

  /** Closes the room if its live has stopped. An event without ids means that the user is signed out. */
  private onStopped({ groupId, userId }: PrivateAnchorOffEvent) {
    const { arg } = this;
    if (!groupId && !userId) this.end('signedOut');
    else if (groupId ? groupId === arg.groupId : [arg.hostTencentId, arg.userId].includes(userId))
      this.end('stopped');
  }

  // Entering and leaving.

  private async checkServerLivingStatus(hostFace?: Promise<void>) {
    const { result } = await this.ask(new LiveIsLivingApi(), { id: this.arg.roomId }, { quiet: true });
    if (this.isOver) return;
    if (!result) return this.enterLater(RETRY);
    if (!result.living) {
      await withTimeout(FACE_TIME, hostFace ?? Promise.resolve()).catch(error => LogUtil.v(error));
      return this.end('notLiving');
    }
    if (!(await TrtcUtil.requestTrtcPermission())) return this.end('noPermission');
    if (this.isOver) return;
    if (IMRtcManager.instance.isCalling) return this.enterLater();
    TrtcUtil.instance.init(this, this.callbacks());
    const { trtcAppId, tid, userSig } = imContext;
    void TrtcRoom.enterRoom(trtcAppId, tid ?? '', userSig ?? '', this.arg.roomId, TrtcScene.call);
  }

  /**
   * Tries later to enter the room: after a failed request, or when the user's call has ended. Polls, since no event
   * reports the end of a call to this page.
   */
  private enterLater(pause = CALL_CHECK) {
    this.waiting = setTimeout(() => {
      if (this.isCovered || IMRtcManager.instance.isCalling) this.enterLater();
      else void this.checkServerLivingStatus();
    }, pause);
  }

  private removeTrtc() {
    this.leaveAir?.();
    this.leaveAir = null;
    if (!this.hasEngine) return;
    void TrtcAudio.stopLocalAudio();
    LiveViewUtil.instance.destroyAllViews();
    void TrtcRoom.exitRoom();
    TrtcUtil.instance.unInit(this);
    this.isEnterRoom = this.isHostMainStream = false;
    this.people.clear();
    this.setSharing(false);
    this.notifyListeners();
  }

  // Callbacks of the real-time service.

  private callbacks(): RoomCallbacks {
    const isHost = (userId: string) => userId === this.arg.hostTencentId;
    const drawn =
      <A extends unknown[]>(change: (...args: A) => void) =>
      (...args: A) => {
        change(...args);
        this.notifyListeners();
      };
    return {
      onEnterRoom: drawn(result => {
        if (result <= 0) return ToastUtil.show(`进入房间失败，错误码${result}`);
        this.leaveAir ??= startSpeaking();
        if (this.chat.isOpenAuido) void TrtcAudio.startLocalAudio();
        this.people.enter(imContext.tid ?? '', { isSetMute: !this.chat.isOpenAuido });
        this.isEnterRoom = true;
      }),
      onExitRoom: reason => LogUtil.v(`退出房间:${reason}`),
      onRemoteUserEnterRoom: drawn(userId => this.people.enter(userId)),
      onRemoteUserLeaveRoom: drawn(userId => {
        if (isHost(userId)) return;
        this.people.leave(userId);
        void TrtcAudio.muteRemoteAudio(userId, true);
      }),
      onUserVideoAvailable: drawn((userId, available) => {
        if (isHost(userId)) this.isHostMainStream = available;
        else this.people.setCamera(userId, available);
      }),
      onUserAudioAvailable: drawn((userId, available) => {
        void TrtcAudio.muteRemoteAudio(userId, !available);
        this.people.setMute(userId, !available);
      }),
      onUserSubStreamAvailable: drawn((userId, available) => isHost(userId) && this.setSharing(available)),
      onReplaced: () => {
        this.removeTrtc();
        this.enterLater();
      },
    };
  }

  private setSharing(isSharing: boolean) {
    this.isHostSubStream = isSharing;
    if (!isSharing) {
      this.isFullScreen = false;
      VeskApplication.eventBus.fire(new HostCloseSubStreamEvent());
    }
    this.chat.set({ isCanRemark: isSharing });
  }

  // The switches in the button bar. Before the room is entered they are only stored, and applied on entry.

  private onSwitch({ type, value }: IMPrivateEvent) {
    if (this.isCovered) return;
    if (type === IMPrivateType.TYPE_VIEDO) this.openOrCloseCamera(value);
    if (type === IMPrivateType.TYPE_AUDIO) this.openOrCloseMicrophone(value);
    if (type === IMPrivateType.TYPE_CAMERA && this.isEnterRoom) void TrtcVideo.switchCamera();
    this.notifyListeners();
  }

  private openOrCloseMicrophone(isOn: boolean) {
    ToastUtil.show(isOn ? '声音已开启' : '声音已关闭');
    if (this.isEnterRoom) void (isOn ? TrtcAudio.startLocalAudio() : TrtcAudio.stopLocalAudio());
    this.people.setMute(imContext.tid, !isOn);
  }

  /** Allows or ends the user's video. `PrivateLiveContentView` starts the camera when it has created a view for it. */
  private openOrCloseCamera(isOn: boolean) {
    if (isOn && this.people.pushMembers.length) {
      ToastUtil.show('设计师与其他用户视频中,请稍后');
      return this.chat.set({ isOpenVideo: false });
    }
    ToastUtil.show(isOn ? '视频已开启' : '视频已关闭');
    this.isLocalSteam = isOn;
    if (!isOn && this.isEnterRoom) void TrtcVideo.stopLocalPreview();
  }
}
