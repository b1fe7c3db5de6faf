import { LogUtil } from '@/platform/log_util';
import { hearing } from '@/platform/media/sound/hearing';
import { TrtcAudio, TrtcAudioRoute } from '@/trtc_plugin/trtc_audio';
import { TrtcRoom, TrtcScene } from '@/trtc_plugin/trtc_room';
import { TrtcVideo } from '@/trtc_plugin/trtc_video';
import { ask } from '@/vesk_base/api/ask';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

import { GetRtcRoomIdApi, RtcOperationActionApi } from '../../api/call_apis';
import {
  CallType,
  ConnectType,
  RoleType,
  RtcActionType,
  RtcMemberEntity,
} from '../../entity/calls/call_entities';
import { IMRtcTipEvent } from '../../event/rtc_events';
import { imContext } from '../../im_context';
import { CustomerChatGioManager } from '../../utils/customer_chat_gio_manager';
import { CallSignals } from '../../utils/rtc/call_signals';
import { IMRtcManager } from '../../utils/rtc/im_rtc_manager';
import { CallTimeCounter, TimerSingletonUtil } from '../../utils/rtc/timer_singleton_util';
import { TrtcUtil } from '../../utils/rtc/trtc_util';
import type { ImRtcOTOCallArg } from './routes';
import { RtcFlowViewManager } from './rtc_flow_view_manager';

const SECOND = 1000;
const WAIT = 60_000;
const WARNING_AT = 40_000;
/** Milliseconds after which an incoming call counts as cancelled, in case the caller's cancellation got lost. */
const LONGEST_RING = WAIT + 15_000;
/** Milliseconds for which the reason for the end of a call is shown. */
const END_TIP_TIME = 2000;
const TRACKED_SECONDS = 30;

const manager = () => IMRtcManager.instance;
const timer = () => TimerSingletonUtil.instance;

/**
 * Controls the current call from its first ring to its end. The call's page and its floating window only display it.
 */
export class OTOCallViewModel extends ViewStateModel {
  private static single?: OTOCallViewModel;

  static get instance() {
    return (manager().otoCallViewModel = OTOCallViewModel.single ??= new OTOCallViewModel());
  }

  readonly callTimeCounter = new CallTimeCounter();
  isOpenMute = false;
  isOpenHorn = false;
  isEnterRoom = false;
  /** False once the cleanup after the call's end is scheduled. A second reason for the end is then not shown. */
  private isTipIdle = true;
  private isAccepted = false;
  private state: ConnectType | null = null;
  /** Lets the app's other sounds play again; null unless a call has silenced them. */
  private fallSilent: (() => void) | null = null;
  /** The number of calls so far. A delayed step compares it, so that it does not affect a later call. */
  private calls = 0;
  /** Rooms that the user has left, as long as the server has not confirmed that. */
  private readonly unreported = new Set<number>();

  get connectType() {
    return this.state;
  }

  set connectType(value) {
    this.state = value;
    if (value !== null) {
      this.fallSilent ??= hearing.play('call');
    } else {
      this.fallSilent?.();
      this.fallSilent = null;
    }
    this.notifyListeners();
    if (value === ConnectType.Connecting) this.startClock();
    if (value === ConnectType.Waiting) (this.isCaller ? this.playCallingRingTone : this.playAcceptRingTone)();
  }

  get hasEnded() {
    return this.state !== null && this.state !== ConnectType.Waiting && this.state !== ConnectType.Connecting;
  }

  /** Whether the user has left the room, but the server does not know yet. Signals for the room are then stale. */
  hasLeft(roomId: number) {
    return this.unreported.has(roomId);
  }

  /** An incoming call is ringing. */
  get isBeingCalled() {
    return this.state === ConnectType.Waiting && !this.isCaller;
  }

  get isCaller() {
    return manager().roleType === RoleType.Launch;
  }

  /** Reserves a room on the server. Returns -1 if one of the two users is busy, and null if the request fails. */
  async getRtcRoomId(type: number, calledIdList: string[], groupId: string | null, calledId: string) {
    const { result } = await ask(new GetRtcRoomIdApi(), { type, calledIdList, groupId, calledId });
    return result?.roomId ?? null;
  }

  /** Makes `call` the current call. Returns false if another call is running. Can be repeated for the same call. */
  take(call: ImRtcOTOCallArg, callType: CallType, roleType: RoleType): boolean {
    if (manager().isCalling) return manager().roomId === call.roomId;
    Object.assign(manager(), {
      roomId: call.roomId,
      callType,
      roleType,
      ownEntity: new RtcMemberEntity(imContext.tid ?? ''),
      otherEntity: new RtcMemberEntity(call.otherId, call.otherName, call.otherFaceUrl),
      chatId: call.charId ?? null,
      serviceId: call.serviceId ?? null,
    });
    return true;
  }

  /** Starts a new call. Called when the call's page opens, even if the user returns from the floating window. */
  start() {
    this.connectType ??= ConnectType.Waiting;
    if (this.state !== ConnectType.Waiting) return;
    if (!this.isCaller) return this.limitRinging();
    if (!this.hasParameters) {
      ToastUtil.show('呼叫失败,缺少参数');
      return this.endCalling();
    }
    this.enterRoom();
    this.startCountDown();
  }

  /** Accepts the call: the user has tapped the green button. */
  async accept() {
    if (!this.hasParameters) return ToastUtil.show('接听失败,缺少参数');
    if (this.isAccepted) return LogUtil.v('已经接听，避免重复接听');
    if (this.state !== ConnectType.Waiting) return;
    this.isAccepted = true;
    // Entering may take seconds. If the phone went on ringing, the user would believe that the tap had no effect.
    this.stopRingTonePlayer();
    const isSameCall = this.watchCall();
    const isAllowed = await TrtcUtil.requestCallPermission(manager().callType!);
    if (!isSameCall()) return;
    if (!isAllowed) return this.onEnterFailed();
    if (this.state !== ConnectType.Waiting) return;
    this.enterRoom();
    await this.acceptCall();
  }

  acceptCall() {
    return this.actionSendServer(RtcActionType.JOIN);
  }

  startCountDown() {
    if (timer().isRunning) return;
    timer().setInterval(SECOND);
    timer().setTotalTime(WAIT);
    timer().setOnTimerCallback(left => {
      LogUtil.v(`倒计时数字: ${left}`);
      if (left === WARNING_AT)
        this.showEventTip('对方手机可能不在身边，建议稍后再次尝试~', { stayTime: 10_000 });
      if (left === 0) this.timeOutCancelCall();
    });
    timer().startCountDown();
  }

  /** `who` has entered the room: the user (`self`) or the other side. The call is connected once the callee has. */
  onEntered(who: 'self' | 'other') {
    if (this.state !== ConnectType.Waiting) return;
    if (who === 'self') this.isEnterRoom = true;
    if (who !== (this.isCaller ? 'other' : 'self')) return this.notifyListeners();
    this.connectType = ConnectType.Connecting;
    this.track(CustomerChatGioManager.startServiceCall);
  }

  /** The user has denied a permission or could not enter the room. The call rings again and can be accepted again. */
  onEnterFailed() {
    this.isAccepted = false;
    if (this.isBeingCalled) this.playAcceptRingTone();
  }

  /** Ends the call: the user has tapped the red button, or the server says that the call is over. */
  endCalling() {
    void this.end();
  }

  /** Ends a call that the server no longer knows, so there is nothing to cancel or refuse. */
  endStaleCall() {
    if (this.hasEnded) return;
    this.state = null;
    this.endCalling();
  }

  /** Ends the call at once, without showing a reason. Resolves when the server has been told. */
  async quit({ report = true } = {}) {
    if (!manager().isCalling) return;
    const told = report ? this.end() : null;
    this.destroyInstance();
    await told;
  }

  /** The other side has refused the call. */
  rejectedCall() {
    if (this.hasEnded) return;
    this.stop(this.isInWindow ? ConnectType.Rejected : ConnectType.HangUp);
    this.leaveRoom();
    this.closeWith('对方已拒绝,请稍后再试');
  }

  /** The caller has cancelled the call, or it has been ringing for too long. */
  canceledCall() {
    if (this.hasEnded) return;
    this.stop(ConnectType.HangUp);
    this.leaveRoom();
    this.closeWith('对方已取消');
  }

  otherBusy() {
    timer().cancel();
    this.leaveRoom();
    this.closeWith('对方忙!');
  }

  openMute = () => this.mute(true);
  closeMute = () => this.mute(false);

  setAudioRoute(route: TrtcAudioRoute) {
    this.isOpenHorn = route === TrtcAudioRoute.speaker;
    void TrtcAudio.setAudioRoute(route);
    this.notifyListeners();
  }

  switchCamera() {
    void TrtcVideo.switchCamera();
    const views = RtcFlowViewManager.instance;
    views.isFrontCamera = !views.isFrontCamera;
  }

  /** Switches the microphone on. Does nothing if the other side enters the room while the call is already ending. */
  openAudio() {
    if (this.hasEnded) return;
    // Otherwise Android would resume the ring tone, not the user's music, after the microphone is switched off.
    this.stopRingTonePlayer();
    void TrtcAudio.startLocalAudio();
  }

  muteRemoteAudio(userId: string, mute: boolean) {
    if (this.hasEngine && !this.hasEnded) void TrtcAudio.muteRemoteAudio(userId, mute);
  }

  showEventTip(tip: string, { stayTime = END_TIP_TIME } = {}) {
    VeskApplication.eventBus.fire(new IMRtcTipEvent(tip, stayTime));
  }

  playCallingRingTone() {
    LogUtil.v('播放呼叫铃声');
    imContext.onIMRtcRingCallBack?.({ isPlay: true, ringType: 'CALL' });
  }

  playAcceptRingTone() {
    LogUtil.v('播放接听铃声');
    imContext.onIMRtcRingCallBack?.({ isPlay: true, ringType: 'Accept' });
  }

  stopRingTonePlayer() {
    imContext.onIMRtcRingCallBack?.({ isPlay: false });
  }

  /** Reports an action to the server, and returns whether that succeeds. If not, a toast says so; the call continues. */
  async actionSendServer(action: RtcActionType, roomId = manager().roomId) {
    if (roomId === null) return false;
    const { success } = await ask(new RtcOperationActionApi(), { roomId, action, tid: imContext.tid });
    return success;
  }

  /** Releases everything that the call uses. The call's page then closes itself: its call is no longer current. */
  destroyInstance() {
    this.stopRingTonePlayer();
    if (this.hasEngine) RtcFlowViewManager.instance.destroyAllViews();
    this.leaveRoom();
    RtcFlowViewManager.instance.unInit();
    manager().destroy();
  }

  reset() {
    this.calls++;
    this.isOpenHorn = this.isOpenMute = this.isEnterRoom = this.isAccepted = false;
    this.isTipIdle = true;
    this.connectType = null;
  }

  private get hasParameters() {
    return !!(imContext.userSig && imContext.tid && manager().otherEntity?.userId);
  }

  private get isInWindow() {
    return RtcFlowViewManager.instance.callOverlay !== null;
  }

  /** Whether this call uses the TRTC engine, which may belong to a live room until the user accepts the call. */
  private get hasEngine() {
    return TrtcUtil.instance.isOwner(manager());
  }

  private get otherSide() {
    return { invitee: manager().otherEntity!.userId, roomId: manager().roomId! };
  }

  private watchCall() {
    const { calls } = this;
    return () => calls === this.calls;
  }

  private enterRoom() {
    const { trtcAppId, tid, userSig } = imContext;
    manager().initTRTC();
    void TrtcRoom.enterRoom(trtcAppId, tid!, userSig!, manager().roomId!, TrtcScene.call);
  }

  private leaveRoom() {
    if (!this.hasEngine) return;
    LogUtil.v('退出房间');
    void TrtcRoom.exitRoom();
    TrtcUtil.instance.unInit(manager());
  }

  private limitRinging() {
    if (timer().isRunning) return;
    timer().setInterval(LONGEST_RING);
    timer().setTotalTime(LONGEST_RING);
    timer().setOnTimerCallback(left => left === 0 && this.canceledCall());
    timer().startCountDown();
  }

  private startClock() {
    timer().cancel();
    this.stopRingTonePlayer();
    timer().setInterval(SECOND);
    timer().setOnTimerCallback(seconds => {
      if (seconds % TRACKED_SECONDS === 0) this.track(CustomerChatGioManager.serviceCallTime);
      this.callTimeCounter.callTimeStr = timer().seconds2HMS(seconds);
    });
    timer().startTimer();
  }

  private mute(isMuted: boolean) {
    this.isOpenMute = isMuted;
    void TrtcAudio.muteLocalAudio(isMuted);
    this.notifyListeners();
  }

  /** Stops the ring tone, sound and video at once, without waiting for the server. */
  private stop(state: ConnectType) {
    timer().cancel();
    this.stopRingTonePlayer();
    if (this.hasEngine) RtcFlowViewManager.instance.destroyAllViews();
    this.connectType = state;
  }

  /** Ends the call for the user at once, and resolves when the server has been told. */
  private async end() {
    const { state } = this;
    if (state === ConnectType.HangUp || !manager().isCalling) return;
    this.stop(ConnectType.HangUp);
    if (state === ConnectType.Waiting) return this.isCaller ? this.cancelCall() : this.rejectCall();
    if (state !== ConnectType.Connecting) LogUtil.v('当前连接状态异常，准备退出房间');
    return this.hangUp();
  }

  private hangUp() {
    this.track(CustomerChatGioManager.endServiceCall);
    const told = this.report(RtcActionType.HangUp);
    if (this.isInWindow) this.closeLater();
    else this.destroyInstance();
    return told;
  }

  private cancelCall() {
    void CallSignals.cancelCall(this.otherSide);
    const told = this.report(RtcActionType.CANCEL);
    this.closeWith('通话已取消');
    return told;
  }

  private rejectCall() {
    this.track(CustomerChatGioManager.startServiceCall);
    void CallSignals.refuseCall({ ...this.otherSide, refuseUserId: imContext.tid });
    const told = this.report(RtcActionType.REFUSE);
    this.closeWith('通话已拒绝');
    return told;
  }

  private timeOutCancelCall() {
    this.stop(ConnectType.OverTime);
    void CallSignals.cancelCall(this.otherSide);
    void this.report(RtcActionType.TIMEOUT);
    this.closeWith('对方长时间未接听,请稍后再试');
  }

  /**
   * Leaves the room and tells the server. Until the server knows, signals for the room count as stale. After a failed
   * report they do so for `LONGEST_RING`: the server lists a refused call as ringing until the caller gives up.
   */
  private async report(action: RtcActionType) {
    const roomId = manager().roomId!;
    this.leaveRoom();
    this.unreported.add(roomId);
    const isTold = await this.actionSendServer(action, roomId);
    if (isTold) this.unreported.delete(roomId);
    else setTimeout(() => this.unreported.delete(roomId), LONGEST_RING);
  }

  /** Shows the reason for the end, and schedules the cleanup. Of several reasons, only the first one is shown. */
  private closeWith(tip: string) {
    if (this.isTipIdle) this.showEventTip(tip);
    this.closeLater();
  }

  /** Cleans up when the user has had time to read the reason for the end. Calling it again has no effect. */
  private closeLater() {
    if (!this.isTipIdle) return;
    this.isTipIdle = false;
    const isSameCall = this.watchCall();
    setTimeout(() => isSameCall() && this.destroyInstance(), END_TIP_TIME);
  }

  /** Only the callee's app sends these analytics. */
  private track(event: typeof CustomerChatGioManager.startServiceCall) {
    const { chatId, serviceId, callType } = manager();
    if (!this.isCaller)
      event({ chatId, serviceId, connectType: callType === CallType.VideoType ? '视频' : '音频' });
  }
}
