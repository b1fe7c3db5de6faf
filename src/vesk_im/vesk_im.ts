import { LoginStatusEnum } from '@/easy_im/entity/connection_entity';
import type { UserEntity } from '@/easy_im/entity/user_entity';
import { LogUtil } from '@/platform/log_util';
import { withTimeout } from '@/platform/with_timeout';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { VeskLoading } from '@/vesk_base/widgets/loading/vesk_loading';

import {
  type ChatStart,
  type PersonStart,
  jump2C2CConversation,
  jump2CustomerServiceConversation,
  jump2ServiceGroupConversation,
} from './chat_jumps';
import { CallType } from './entity/calls/call_entities';
import type { VeskIMUser } from './entity/vesk_im_user';
import { SyncServerEvent, SyncStatus } from './event/conversation_event';
import { PrivateAnchorOffEvent } from './event/live_event';
import { imContext, type Role } from './im_context';
import type { ImCallbacks, ImSettings } from './im_host';
import { enterAnswerPage, enterLaunchPage } from './pages/calls/call_entries';
import { OTOCallViewModel } from './pages/calls/oto_call_view_model';
import type { ImRtcOTOCallArg, ImRtcSelectMemberArg } from './pages/calls/routes';
import type { RollLivePageArg } from './pages/live/routes';
import { BUSY_WITH_CALL, enterPrivatePage } from './pages/private_live/enter_private_page';
import type { PrivateLiveArg } from './pages/private_live/routes';
import type { SingleImagePreviewArg, VideoPreviewArg } from './pages/viewers/routes';
import { UserSignature } from './user_signature';
import { ImErrorUtil } from './utils/error_util';
import { AppImClient } from './utils/im/app_im_client';
import { forgetUnsent } from './utils/im/unsent_messages';
import { IMRtcManager } from './utils/rtc/im_rtc_manager';
import { TrtcUtil } from './utils/rtc/trtc_util';
import { VeskIMApplication } from './vesk_im_application';
import { VeskIMMsgTemplateApplication } from './vesk_im_msg_template_application';

const LOGOUT_TIME = 5000;
/** Milliseconds that opening a chat waits for the login to the message service. */
const LOGIN_TIMEOUT = 5000;

/** The public interface of the message module: login, logout, and opening its pages. */
export class VeskIM {
  static readonly instance = new VeskIM();

  /** Logins run one after the other. A logout cancels all that have begun before it. */
  private lastLogin: Promise<unknown> = Promise.resolve();
  private logouts = 0;

  constructor() {
    UserSignature.signIn = () => this.loginIM();
    ImErrorUtil.onNotStarted = () => {
      // The start itself can fail with the error "not started": starting again would then loop forever.
      if (AppImClient.instance.initManager.isStarting) return;
      this.initIMSDK(imContext.role).catch((error: unknown) => LogUtil.e(error));
    };
  }

  /** Stores the app's settings and callbacks. Only the first call has an effect. */
  init(host: ImSettings & ImCallbacks) {
    if (imContext.isInit) return;
    Object.assign(imContext, host, { isInit: true });
  }

  private judgeInit(): boolean {
    if (!imContext.isInit) ToastUtil.showNegativeToast('请初始化IM组件后再试！');
    return imContext.isInit;
  }

  /** Starts the SDK for the customers' or the staff's app. Returns false if that fails. */
  async initIMSDK(role: Role | null): Promise<boolean> {
    if (!this.judgeInit()) return false;
    imContext.role = role;
    await VeskIMMsgTemplateApplication.instance.initMsgTemplate();
    return AppImClient.instance.initManager.initSDK(imContext.imAppId, imContext.isDebug);
  }

  setVeskIMUser(user: VeskIMUser) {
    // A page that was still open during the logout may have loaded the previous user's messages again.
    if (user.tid !== imContext.tid) forgetUnsent();
    Object.assign(imContext, user, { imUser: user });
  }

  /** Logs in the user that was last passed to `setVeskIMUser`. */
  async loginIM(): Promise<boolean> {
    if (!this.judgeInit()) return false;
    UserSignature.isHopeless = false;
    VeskIMApplication.instance.addEventBusListener();
    const { logouts } = this;
    const login = this.lastLogin.then(() => this.signIn(() => logouts === this.logouts));
    this.lastLogin = login.catch(() => {});
    return login;
  }

  private async signIn(isWanted: () => boolean): Promise<boolean> {
    const { loginManager } = AppImClient.instance;
    if (!isWanted()) return false;
    // If the SDK fails here, the login below fails too and reports the error.
    const status = await loginManager.getLoginStatus().catch(() => LoginStatusEnum.Logout);
    if (status !== LoginStatusEnum.Logout) {
      if ((await loginManager.getLoginUser()) === imContext.tid) {
        VeskApplication.eventBus.fire(new SyncServerEvent(SyncStatus.ended));
        return true;
      }
      // An earlier logout has failed. Without another one, this user would see the previous user's chats.
      if (isWanted()) await loginManager.logout();
    }
    const isSignedIn = isWanted() && (await loginManager.login(imContext.tid, imContext.userSig));
    if (!isSignedIn && isWanted() && !loginManager.hasExpired)
      VeskApplication.eventBus.fire(new SyncServerEvent(SyncStatus.failed));
    if (!isSignedIn || isWanted()) return isSignedIn;
    // The user has logged out while the SDK was logging in.
    await loginManager.logout();
    return false;
  }

  /** Ends the session, and cancels a login that is still running. */
  async logoutIM(): Promise<void> {
    if (!this.judgeInit()) return;
    this.logouts++;
    // A report about the call's end would need the session, which is over. The server notices the empty room.
    void OTOCallViewModel.instance.quit({ report: false });
    VeskApplication.eventBus.fire(new PrivateAnchorOffEvent(null, null, true));
    VeskIMApplication.instance.reset();
    VeskIMApplication.instance.removeEventBusListener();
    // With a timeout, so that an SDK that hangs does not block the next user's login.
    const end = (task: Promise<unknown>) => withTimeout(LOGOUT_TIME, task).catch(error => LogUtil.e(error));
    const logout = end(AppImClient.instance.loginManager.logout());
    this.lastLogin = Promise.all([end(this.lastLogin), logout]);
    await logout;
  }

  /** Applies the user's changed profile, like the SDK's callback. */
  updateVeskUserInfo(profile: UserEntity) {
    AppImClient.instance.onSelfInfoUpdated(profile);
  }

  checkTemplateVersion(remoteVersion: number, url: string, digest: string) {
    return VeskIMMsgTemplateApplication.instance.checkTemplateVersion(remoteVersion, url, digest);
  }

  /** Whether the user is logged in to the message service. Tries to log in first, and shows `fault` if that fails. */
  private async hasUser(fault = ''): Promise<boolean> {
    const { loginManager } = AppImClient.instance;
    try {
      if (await loginManager.getLoginUser()) return true;
      if (imContext.ensureLogin) {
        const login = withTimeout(LOGIN_TIMEOUT, imContext.ensureLogin());
        await VeskLoading.during(login.catch(error => LogUtil.v(error)));
        if (await loginManager.getLoginUser()) return true;
      }
      ToastUtil.show(fault);
    } catch (error) {
      ImErrorUtil.handleImException(error);
    }
    return false;
  }

  async enterC2CConversation(userID: string | null, userName: string, start: PersonStart = {}) {
    if (this.judgeInit() && (await this.hasUser('会话初始化中,请稍后重试')))
      await jump2C2CConversation(userID, userName, start);
  }

  async enterCustomerServiceConversation(start: ChatStart = {}) {
    if (this.judgeInit() && (await this.hasUser('会话初始化中,请稍后重试')))
      await jump2CustomerServiceConversation(start);
  }

  async enterServiceGroupConversation(groupId: string | null) {
    if (this.judgeInit() && (await this.hasUser('会话初始化中,请稍后重试')))
      await jump2ServiceGroupConversation(groupId);
  }

  enterOTOVideoLaunchPage = (call: ImRtcOTOCallArg) => enterLaunchPage(CallType.VideoType, call);
  enterOTOAudioLaunchPage = (call: ImRtcOTOCallArg) => enterLaunchPage(CallType.AudioType, call);
  enterOTOVideoAnswerPage = (call: ImRtcOTOCallArg) => enterAnswerPage(CallType.VideoType, call);
  enterOTOAudioAnswerPage = (call: ImRtcOTOCallArg) => enterAnswerPage(CallType.AudioType, call);

  enterOTOSelectMemberPage(params: ImRtcSelectMemberArg) {
    void NavigatorUtils.push('/im_rtc/imRtcSelectMemberPage', { params, transition: 'inFromBottom' });
  }

  async enterPrivateLive(room: Omit<PrivateLiveArg, 'roomId'> & { roomId: string }) {
    if (!this.judgeInit()) return;
    if (IMRtcManager.instance.isCalling) return ToastUtil.show(BUSY_WITH_CALL);
    if (!(await this.hasUser('视频服务初始化中,请稍后再试'))) return;
    if (!(await TrtcUtil.requestTrtcPermission())) return;
    enterPrivatePage(room);
  }

  /** `onOpen` is called just before the feed opens; not at all if it cannot open, as during a call. */
  async enterRollLive(arg: RollLivePageArg, onOpen?: () => void) {
    if (arg.onePageData.list?.[arg.index]?.isLive) {
      if (IMRtcManager.instance.isCalling) return ToastUtil.show(BUSY_WITH_CALL);
      if (!(await this.hasUser('进入直播间准备中，请重试~'))) return;
    }
    onOpen?.();
    void NavigatorUtils.push('/live/rollLivePage', { params: arg });
  }

  enterPhotoPreview(params: { imgList: string[]; index: number }) {
    if (params.imgList[params.index] === undefined) return;
    void NavigatorUtils.push('/live/photoViewGallery', { params, transition: 'fadeIn' });
  }

  enterSinglePhotoPreview(pictureUrl: string) {
    const params: SingleImagePreviewArg = { pictureUrl };
    void NavigatorUtils.push('/live/photoView', { params });
  }

  enterVideoPreview(url: string) {
    const params: VideoPreviewArg = { url };
    void NavigatorUtils.push('/live/liveStreamPlayPage', { params, transition: 'inFromBottom' });
  }
}
