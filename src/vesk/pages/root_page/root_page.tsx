import type { LifecycleState } from '@/platform/app/app_life_types';
import { LogUtil } from '@/platform/log_util';
import { withTimeout } from '@/platform/with_timeout';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { BackGuard } from '@/vesk_base/widgets/back_guard';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';
import { VeskEventTracker } from '@/vesk_gio/vesk_event_tracker';
import { SyncServerEvent, SyncStatus } from '@/vesk_im/event/conversation_event';
import { OTOCallViewModel } from '@/vesk_im/pages/calls/oto_call_view_model';
import { SendFilesUtil } from '@/vesk_im/utils/files/send_files_util';
import { IMRtcManager } from '@/vesk_im/utils/rtc/im_rtc_manager';
import { VeskIMApplication } from '@/vesk_im/vesk_im_application';

import { saveLostPhotos } from '../../app/lost_photos';
import { PushUtil } from '../../app/push_util';
import { SignIn } from '../../app/sign_in';
import { dropOldFiles } from '../../app/user_files';
import { Global } from '../../config/global';
import { TextContent } from '../../res/text_content';
import { VersionUtils } from '../../utils/version_utils';
import { RootTab, RootViewModel, TAB_NAMES } from '../../view_model/root_view_model';
import { OnlineStatus, UserViewModel } from '../../view_model/user_view_model';
import { HomeDragOverlay } from '../home/live/home_drag_overlay';
import { ChatBinding } from '../root_binding/chat_binding';
import { CommentBinding } from '../root_binding/comment_binding';
import { FileBinding } from '../root_binding/file_binding';
import { InvitationBinding } from '../root_binding/invitation_binding';
import { LiveWindowBinding } from '../root_binding/live_window_binding';
import { NetworkBinding } from '../root_binding/network_binding';
import { PaymentBinding } from '../root_binding/payment_binding';
import { PurchaseBinding } from '../root_binding/purchase_binding';
import { ReportBinding } from '../root_binding/report_binding';
import { SessionBinding } from '../root_binding/session_binding';
import { TabBinding } from '../root_binding/tab_binding';
import { WebBinding } from '../root_binding/web_binding';
import { RootNavigationBar } from './root_navigation_bar';
import { TabPages } from './tab_pages';

/** Milliseconds that the logout from the chats may delay the exit. */
const EXIT_TIMEOUT = 1000;
/** Milliseconds to wait for the chats before looking for a waiting call, which cannot be answered without them. */
const CHATS_TIMEOUT = 3000;

const trackTab = (tab: RootTab) =>
  void VeskEventTracker.trackCustomEvent('olevelPageView', { pageName_var: TAB_NAMES[tab] });

/** Milliseconds after which the first tab has sent its requests. */
const AFTER_FEED = 100;
/** Milliseconds until old files are deleted, which would slow down the start. */
const AFTER_START = 20_000;

/** The page with the three tabs. It stays at the bottom of the stack for as long as the app runs. */
export class RootPage extends BaseScaffoldState {
  private readonly model = new RootViewModel();
  private readonly invitations = new InvitationBinding(
    () => this.route === VeskApplication.routeObserver.top,
  );
  private readonly bindings = [
    new SessionBinding({
      onSessionOver: () => this.model.handleRedDotChanged(RootTab.messages, 0),
      onConfirmed: () => {
        NavigatorUtils.popUntil('/root');
        this.model.changeIndex(RootTab.home);
      },
    }),
    new TabBinding(this.model),
    new WebBinding(),
    new ChatBinding(),
    new CommentBinding(),
    new LiveWindowBinding(),
    new PaymentBinding(this.model),
    new PurchaseBinding(),
    new FileBinding(),
    this.invitations,
    new ReportBinding(),
    new NetworkBinding(() => {
      void this.recover();
      void PushUtil.bind();
    }),
  ];
  /** The day of the last check for a new configuration and app version. */
  private lastCheckDay = new Date().toDateString();
  /** True if the chats were offline when the page looked for waiting calls, so that it has to look again. */
  private isChatsLate = false;

  override get exitAppTips() {
    return `再按一次退出${TextContent.app_name}`;
  }

  override initState() {
    super.initState();
    for (const binding of this.bindings) binding.start();
    this.on(SyncServerEvent, ({ status }) => {
      // The signal that the caller has hung up may have been lost during an outage.
      const isInDoubt = this.isChatsLate || OTOCallViewModel.instance.isBeingCalled;
      if (status === SyncStatus.ended && isInDoubt) this.checkCallsAndInvitations();
    });
    // The chats may have loaded before this page started to listen for the number of unread messages.
    VeskIMApplication.instance.caculateUnreadNum();
    UserViewModel.instance.updateUserLoginStatus(!Global.isLoginUserAccount());
    void PushUtil.bind();
    void this.model.fetchAppAdvertActivate();
    void saveLostPhotos();
    trackTab(RootTab.home);
  }

  override initData() {
    // Android sends at most five requests at a time to a server, so let the feed's go first.
    this.later(AFTER_FEED, () => this.askTheRest());
    this.later(AFTER_START, () => void dropOldFiles());
  }

  private later(time: number, work: () => void) {
    const timer = setTimeout(work, time);
    this.addStop(() => clearTimeout(timer));
  }

  private askTheRest() {
    void this.model.getCommonConfig();
    void VersionUtils.checkVersion();
    PushUtil.checkPushPermission();
    if (!Global.isLoginUserAccount()) return;
    void this.welcome();
    void this.model.updateUserInfo();
    void this.model.getOrderNum();
  }

  override dispose() {
    for (const binding of this.bindings) binding.dispose();
    super.dispose();
  }

  override didChangeAppLifecycleState(state: LifecycleState) {
    if (state === 'inactive') return;
    const isResumed = state === 'resumed';
    PushUtil.showIOSNotification(!isResumed);
    if (isResumed) PushUtil.clearBadge();
    if (isResumed) this.checkDaily();
    // Not `isLoginUserAccount`: during a logout the user is still stored, but must not be reported as online again.
    const { isSignedIn } = UserViewModel.instance;
    if (isResumed) void (isSignedIn ? this.welcome() : this.recover());
    else if (isSignedIn) void UserViewModel.instance.putUserStatus(OnlineStatus.background);
  }

  /** Once a day, checks for a new configuration and a required update: the app may stay in memory for weeks. */
  private checkDaily() {
    const today = new Date().toDateString();
    if (today === this.lastCheckDay) return;
    this.lastCheckDay = today;
    void this.model.getCommonConfig();
    void VersionUtils.checkVersion({ onlyIfRequired: true });
  }

  /** Reports the user as online and looks for waiting calls, after the start and on each return to the foreground. */
  private async welcome() {
    const user = UserViewModel.instance;
    void user.putUserStatus(OnlineStatus.foreground);
    void this.model.userLoginRecord();
    await withTimeout(CHATS_TIMEOUT, this.recover()).catch(error => LogUtil.v(error));
    this.checkCallsAndInvitations();
    this.isChatsLate = !(await user.chats?.isOnline().catch(() => false));
  }

  /** Retries what an outage has prevented: loading the configuration and the login to the chats. */
  private async recover() {
    if (!Global.getCommonConfig()) void this.model.getCommonConfig();
    await UserViewModel.instance.chats?.resume();
  }

  private checkCallsAndInvitations() {
    this.isChatsLate = false;
    if (!UserViewModel.instance.isSignedIn) return;
    void this.model.checkCalling();
    void this.invitations.query();
  }

  /** Logs out of the chats, since Android keeps the process alive without its pages. The next start logs in again. */
  override async onExitApp() {
    HomeDragOverlay.remove();
    // Stay logged in during a call or while files are being sent: a logout would end the call and drop the messages.
    if (IMRtcManager.instance.isCalling || SendFilesUtil.isBusy) return;
    const { chats } = UserViewModel.instance;
    if (chats) await withTimeout(EXIT_TIMEOUT, chats.end()).catch(error => LogUtil.v(error));
  }

  private readonly onTabPress = (tab: RootTab) => {
    trackTab(tab);
    if (tab !== RootTab.home && !Global.isLoginUserAccount()) return void SignIn.runFrom('底部Tab');
    this.model.changeIndex(tab);
    if (tab === RootTab.messages) void this.recover();
    void PushUtil.bind();
  };

  override buildBody() {
    return (
      <BackGuard onWillPop={() => this.onWillPop()}>
        <ProviderWidget
          model={this.model}
          drawsAhead
          builder={({ currentIndex }) => <TabPages index={currentIndex} />}
        />
      </BackGuard>
    );
  }

  override buildNavigationBar() {
    return <RootNavigationBar model={this.model} onPress={this.onTabPress} />;
  }
}
