import type { LifecycleState } from '@/platform/app_life_types';
import type { Unsubscribe } from '@/platform/emitter';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { BackGuard } from '@/vesk_base/widgets/back_guard';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';
import { NotifyOrderStatusChangedEvent } from '@/vesk_im/event/channel_event';
import { ImRedDotChangedEvent } from '@/vesk_im/event/conversation_event';
import { VeskIMApplication } from '@/vesk_im/vesk_im_application';

import { Global } from '../../config/global';
import { GoLoginEvent, LoginOutEvent, LoginSuccessEvent } from '../../event/session_events';
import { TextContent } from '../../res/text_content';
import { RootTab, RootViewModel } from '../../view_model/root_view_model';
import { OnlineStatus, UserViewModel } from '../../view_model/user_view_model';
import { SessionBinding } from '../root_binding/session_binding';
import { WebBinding } from '../root_binding/web_binding';
import { RootNavigationBar } from './root_navigation_bar';
import { TabPages } from './tab_pages';

/** The three tabs. It stays at the bottom for as long as the app runs. */
export class RootPage extends BaseScaffoldState {
  private readonly model = new RootViewModel();
  private readonly session = new SessionBinding({
    onSessionOver: () => this.model.handleRedDotChanged(RootTab.messages, 0),
    onConfirmed: () => {
      NavigatorUtils.popUntil('/root');
      this.model.changeIndex(RootTab.home);
    },
  });
  private readonly web = new WebBinding();
  private readonly stops: Unsubscribe[] = [];

  override get exitAppTips() {
    return `再按一次退出${TextContent.app_name}`;
  }

  override initState() {
    super.initState();
    const bus = VeskApplication.eventBus;
    this.session.start();
    this.web.start();
    this.stops.push(
      bus.on(LoginSuccessEvent, () => void this.model.getOrderNum()),
      bus.on(LoginOutEvent, () => this.model.changeIndex(RootTab.home)),
      bus.on(ImRedDotChangedEvent, ({ num }) => this.model.handleRedDotChanged(RootTab.messages, num)),
      bus.on(NotifyOrderStatusChangedEvent, () => void this.model.getOrderNum()),
    );
    // The chats may have been there before this page.
    VeskIMApplication.instance.caculateUnreadNum();
    UserViewModel.instance.updateUserLoginStatus(!Global.isLoginUserAccount());
    void this.model.fetchAppAdvertActivate();
  }

  override initData() {
    void this.model.getCommonConfig();
    if (!Global.isLoginUserAccount()) return;
    void UserViewModel.instance.putUserStatus(OnlineStatus.foreground);
    void this.model.userLoginRecord();
    void this.model.updateUserInfo();
    void this.model.getOrderNum();
  }

  override dispose() {
    this.session.dispose();
    this.web.dispose();
    for (const stop of this.stops.splice(0)) stop();
    super.dispose();
  }

  override didChangeAppLifecycleState(state: LifecycleState) {
    if (!Global.isLoginUserAccount() || state === 'inactive') return;
    const isResumed = state === 'resumed';
    void UserViewModel.instance.putUserStatus(isResumed ? OnlineStatus.foreground : OnlineStatus.background);
    if (isResumed) void this.model.userLoginRecord();
  }

  private readonly onTabPress = (tab: RootTab) => {
    if (tab === RootTab.home || Global.isLoginUserAccount()) this.model.changeIndex(tab);
    else VeskApplication.eventBus.fire(new GoLoginEvent());
  };

  override buildBody() {
    return (
      <BackGuard onWillPop={() => this.onWillPop()}>
        <ProviderWidget
          model={this.model}
          builder={({ currentIndex }) => <TabPages index={currentIndex} />}
        />
      </BackGuard>
    );
  }

  override buildNavigationBar() {
    return <RootNavigationBar model={this.model} onPress={this.onTabPress} />;
  }
}
