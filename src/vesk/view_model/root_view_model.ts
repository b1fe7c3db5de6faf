import { setAppBadge } from '@/platform/app/app_badge';
import { device } from '@/platform/device/device';
import { LogUtil } from '@/platform/log_util';
import { TextUtils } from '@/vesk_base/utils/text_utils';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';
import {
  AudioVideoActionType,
  AudioVideoSignalingEntity,
  TrcImCallType,
} from '@/vesk_im/entity/calls/audio_video_signaling_entity';
import { AudioVideoSignalingEvent } from '@/vesk_im/event/audio_video_signaling_event';
import { imContext } from '@/vesk_im/im_context';
import { OTOCallViewModel } from '@/vesk_im/pages/calls/oto_call_view_model';
import { IMRtcManager } from '@/vesk_im/utils/rtc/im_rtc_manager';
import { ImSignalingUtils } from '@/vesk_im/utils/rtc/im_signaling_utils';
import { VeskIM } from '@/vesk_im/vesk_im';

import { AppAdvertActiveApi } from '../api/app/app_advert_active_api';
import { CommonConfigApi } from '../api/app/common_api';
import { CheckCallingApi } from '../api/home/home_tips_apis';
import { UpdateUserInfoApi, UserLoginRecordApi } from '../api/login/oauth_api';
import { QueryToBePaidOrderNumApi } from '../api/orders/query_to_be_paid_order_num_api';
import { DeviceInfoHelper } from '../app/device_info_helper';
import { Global } from '../config/global';
import { RoomCallType } from '../entity/home/home_tips_entities';
import { UserViewModel } from './user_view_model';

export enum RootTab {
  home = 0,
  messages = 1,
  mine = 2,
}

/** The texts below the tabs. The analytics service gets them too. */
export const TAB_NAMES: Record<RootTab, string> = {
  [RootTab.home]: '首页',
  [RootTab.messages]: '消息',
  [RootTab.mine]: '我的',
};

const CALL_TYPES: Record<number, TrcImCallType> = {
  [RoomCallType.audio]: TrcImCallType.audio,
  [RoomCallType.video]: TrcImCallType.video,
};

/** The state of the root page with its three tabs, and requests for the whole app. */
export class RootViewModel extends ViewStateModel {
  currentIndex = RootTab.home;
  /** The number on the messages tab. */
  unreadCount = 0;
  toBePaidOrderNum = 0;
  private config: Promise<void> | null = null;
  private orderQuestions = 0;

  changeIndex(index: RootTab) {
    this.currentIndex = index;
    if (!UserViewModel.instance.isSignedIn) this.toBePaidOrderNum = 0;
    else if (this.toBePaidOrderNum > 0) void this.getOrderNum();
    this.notifyListeners();
  }

  async getOrderNum() {
    const question = ++this.orderQuestions;
    const user = Global.getUserId();
    const { success, result } = await new QueryToBePaidOrderNumApi().start();
    // A stale reply may still count an order that has been paid since.
    if (!success || question !== this.orderQuestions || user !== Global.getUserId()) return;
    this.toBePaidOrderNum = result ?? 0;
    this.notifyListeners();
  }

  handleRedDotChanged(tab: RootTab, count: number) {
    if (tab === RootTab.messages) {
      this.unreadCount = count;
      setAppBadge(count).catch(error => LogUtil.v(error));
    }
    this.notifyListeners();
  }

  updateUserInfo() {
    return new UpdateUserInfoApi().start({ userId: Global.getUserId() });
  }

  userLoginRecord() {
    return new UserLoginRecordApi().start();
  }

  /** Rings for a call that came while the app was in the background or offline, or ends a call that is over by now. */
  async checkCalling() {
    const user = Global.getLocalUserAccount();
    const ownRoom = IMRtcManager.instance.roomId;
    const withdrawn = new Set<number | null>();
    const stopListening = VeskApplication.eventBus.on(AudioVideoSignalingEvent, ({ entity }) => {
      if (entity.actionType === AudioVideoActionType.cancelCall) withdrawn.add(entity.roomId);
    });
    const { success, result } = await new CheckCallingApi().start().finally(stopListening);
    // The reply is stale if a call has begun or ended in the meantime.
    if (!success || ownRoom !== IMRtcManager.instance.roomId) return;
    const call = result?.roomCall;
    if (!call && ownRoom !== null) return OTOCallViewModel.instance.endStaleCall();
    const callType = CALL_TYPES[call?.type ?? -1];
    if (
      !call ||
      !callType ||
      call.isJoining ||
      withdrawn.has(call.roomId) ||
      call.callerTid === user?.tid ||
      user?.id !== Global.getUserId()
    )
      return;
    const { roomId, callerTid, callerName, callerAvatar } = call;
    // The caller may have hung up and called again while the phone was offline: the old call's room is empty.
    const model = OTOCallViewModel.instance;
    if (model.isBeingCalled && roomId !== ownRoom) void model.quit({ report: false });
    const signal = AudioVideoSignalingEntity.fromJson({
      actionType: AudioVideoActionType.initiateCall,
      callType,
      roomId,
      userId: callerTid,
      userName: callerName,
      avatarAddress: callerAvatar,
    });
    await ImSignalingUtils.handlerReceiveCallPage(signal);
  }

  /** Loads the platform's configuration. Simultaneous calls share one request. */
  getCommonConfig(): Promise<void> {
    this.config ??= this.loadCommonConfig().finally(() => (this.config = null));
    return this.config;
  }

  private async loadCommonConfig() {
    const { result } = await new CommonConfigApi().start({ type: '1' });
    if (!result) return;
    await Global.saveCommonConfig(result);
    const { computerId, messageTemplateVersion, messageTemplateUrl, messageTemplateMd5 } = result;
    imContext.computerId = TextUtils.getIntByStr(computerId);
    const version = TextUtils.getIntByStr(messageTemplateVersion);
    // Not in the staff's app: the file at this URL lacks the templates for the staff's notices.
    if (!imContext.isServiceApp && version !== null && messageTemplateUrl && messageTemplateMd5)
      await VeskIM.instance.checkTemplateVersion(version, messageTemplateUrl, messageTemplateMd5);
  }

  /** Reports the installation until the server has accepted it once. */
  async fetchAppAdvertActivate() {
    if (Global.getTiktokBilling()) return;
    const helper = DeviceInfoHelper.instance;
    const isAdvertised =
      device.osType === 'ios' ||
      (device.osType === 'android' && (await helper.getChannelName()) === 'tiktok');
    if (!isAdvertised) return;
    const params = {
      os: helper.os,
      idfa: helper.idfa,
      imei: await helper.getAndroidImei(),
      androidId: await helper.getAndroidId(),
      oaid: await helper.getAndroidIOAID(),
    };
    const { success, result } = await new AppAdvertActiveApi().start(params);
    if (success && result?.result === AppAdvertActiveApi.adverActionSuccess)
      void Global.setTiktokBillingSuccess();
  }
}
