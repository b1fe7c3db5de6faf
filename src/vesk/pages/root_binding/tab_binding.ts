import { VeskEventTracker } from '@/vesk_gio/vesk_event_tracker';
import { NotifyOrderStatusChangedEvent } from '@/vesk_im/event/channel_event';
import { ImRedDotChangedEvent } from '@/vesk_im/event/conversation_event';

import { PushUtil } from '../../app/push_util';
import { LoginOutEvent, LoginSuccessEvent } from '../../event/login/session_events';
import { RootTab, type RootViewModel } from '../../view_model/root_view_model';
import { OnlineStatus, UserViewModel } from '../../view_model/user_view_model';
import { Binding } from './binding';

/** Reports logins, and updates the tabs and their badges after a login, a logout, new messages and changed orders. */
export class TabBinding extends Binding {
  constructor(private readonly model: RootViewModel) {
    super();
  }

  override start() {
    const { model } = this;
    this.on(LoginSuccessEvent, () => {
      void VeskEventTracker.trackCustomEvent('loginSucces', {
        loginType_var: '验证码登录',
        loginStatus_var: '登录成功',
        loginSource_var: 'Zentro登录',
      });
      void UserViewModel.instance.putUserStatus(OnlineStatus.foreground);
      return Promise.all([model.getOrderNum(), PushUtil.bind()]);
    });
    this.on(LoginOutEvent, () => model.changeIndex(RootTab.home));
    this.on(ImRedDotChangedEvent, ({ num }) => model.handleRedDotChanged(RootTab.messages, num));
    this.on(NotifyOrderStatusChangedEvent, () => model.getOrderNum());
  }
}
