/*
 * Lists the account, links to further settings, the version and the logout. The links only push
 * routes, while the version row counts taps and opens the proxy dialog at the fifth, except in
 * production. The logout asks for confirmation first, and the dialog's button and back guard share
 * one `OnePress`, so that the dialog cannot be left by going back while the logout is under way.
 */
import { ScrollView, Text, View } from 'react-native';

import { clipboard } from '@/platform/device/clipboard';
import { device } from '@/platform/device/device';
import { LogUtil } from '@/platform/log_util';
import { scaledStyles, sp, w } from '@/platform/screen';
import { FiddlerProxy } from '@/vesk_base/api/fiddler_proxy';
import { AppColors } from '@/vesk_base/res/app_colors';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { NTapGestureRecognizer } from '@/vesk_base/utils/n_tap_gesture_recognizer';
import { OnePress } from '@/vesk_base/utils/one_press';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { BackGuard } from '@/vesk_base/widgets/back_guard';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { ItemTapWidget } from '@/vesk_base/widgets/buttons/touch_widgets';
import { BaseDialog } from '@/vesk_base/widgets/dialogs/base_dialog';
import { showDialog } from '@/vesk_base/widgets/dialogs/popups';
import { MDivide } from '@/vesk_base/widgets/small_widgets';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import { isProduction } from '../../../config/settings';
import { LoginOutEvent } from '../../../event/login/session_events';
import { UserViewModel } from '../../../view_model/user_view_model';
import { useUser } from '../use_user';
import { ProxyDialog } from './proxy_dialog';
import { LinkRow, SettingRow } from './setting_row';

export class SettingsPage extends BaseScaffoldState {
  /**
   * Kept on the page and not in the dialog, so that a dialog opened again shows the host typed
   * last. It starts empty with each new page and is not read from `FiddlerProxy`.
   */
  private proxyHost = '';
  /**
   * One instance for the whole page, since the button runs the logout through it and the back
   * guard asks it whether that is going on. The `true` that `logOut` returns is the success meant
   * by `shutAfterSuccess`.
   */
  private readonly leaving = new OnePress({ shutAfterSuccess: true });
  private readonly versionTaps = new NTapGestureRecognizer({
    maxN: 5,
    onNTap: () => this.showProxyDialog(),
    onNTapDown: (_, count) => LogUtil.v(`_onNTapDown-----[${count}]---`),
    onNTapCancel: count => LogUtil.v(`_onNTapCancel-----[${count}]---`),
  });

  override get bgColor() {
    return AppColors.greyF7;
  }

  private showProxyDialog() {
    LogUtil.v('_onNTap-----[5]---');
    // Checked after the taps have been counted, so in production the fifth tap is still logged but
    // opens nothing.
    if (isProduction) return;
    void showDialog(
      close => (
        <ProxyDialog
          host={this.proxyHost}
          onChange={host => (this.proxyHost = host)}
          onConfirm={() => {
            // The dialog closes at once, without waiting for the proxy to be set. The toast
            // follows when that has succeeded, and a failure only reaches the log.
            FiddlerProxy.setFiddlerProxy(this.proxyHost).then(() => ToastUtil.show('设置完成'), LogUtil.e);
            close();
          }}
        />
      ),
      { barrierDismissible: false },
    );
  }

  private showLogOutDialog() {
    void showDialog(
      () => (
        <BackGuard onWillPop={() => !this.leaving.isTaken()}>
          <BaseDialog
            title="确定退出当前帐号登录吗？"
            onPressed={() => void this.leaving.run(() => this.logOut())}
          />
        </BackGuard>
      ),
      { barrierDismissible: false },
    );
  }

  /** Leaves the page after the logout, not when the overlay closes: the user or the timeout may close that before. */
  private async logOut() {
    this.showLoading();
    // A failed request is only logged and the steps below still run, so the user leaves the page
    // either way. Without the `catch`, a rejection would skip them and leave the overlay open.
    await UserViewModel.instance.userLogout().catch(LogUtil.e);
    this.hideLoading();
    NavigatorUtils.popUntil('/root');
    // Fired last, so that its listeners run after the logout request has ended and the pop to
    // `/root` has been called.
    VeskApplication.eventBus.fire(new LoginOutEvent());
    return true;
  }

  override buildAppBar() {
    return <VeskAppBar title="设置" />;
  }

  override buildBody() {
    return (
      <ScrollView>
        <View style={styles.group}>
          <AccountRow />
          <Line />
          <LinkRow title="收货地址管理" onTap={() => void NavigatorUtils.push('/deliveryAddressListPage')} />
          <Line />
          <LinkRow title="新消息设置" onTap={() => void NavigatorUtils.push('/setNotificationPage')} />
          <Line />
          <LinkRow title="一键清理" onTap={() => void NavigatorUtils.push('/clearMemory')} />
          <Line />
          <View {...this.versionTaps.handlers}>
            <SettingRow title="关于版本" value={device.appVersion} />
          </View>
        </View>
        <View style={styles.group}>
          <ItemTapWidget onTap={() => this.showLogOutDialog()}>
            <Text style={styles.logOut}>退出登录</Text>
          </ItemTapWidget>
        </View>
      </ScrollView>
    );
  }
}

function AccountRow() {
  // The row and `copy` both need a string, so a missing account becomes an empty one.
  const account = useUser('account') ?? '';
  // The toast waits for the copy to succeed, because it tells the user that the account is on the
  // clipboard.
  const copy = () =>
    clipboard.copy(account).then(() => ToastUtil.showPositiveToast('账号复制成功'), LogUtil.e);
  return (
    <ItemTapWidget onTap={() => void copy()}>
      <SettingRow title="账号" value={account}>
        <Text style={styles.copy}>复制</Text>
      </SettingRow>
    </ItemTapWidget>
  );
}

const Line = () => <MDivide margin={w(20)} color="#EDEDED" />;

const styles = scaledStyles(() => ({
  group: { marginTop: w(8), backgroundColor: AppColors.white },
  copy: {
    paddingHorizontal: w(8),
    paddingVertical: w(2),
    borderWidth: 1,
    borderColor: AppColors.theme,
    borderRadius: w(4),
    color: AppColors.theme,
    fontSize: sp(11),
  },
  logOut: { paddingVertical: w(17), color: AppColors.black11, fontSize: sp(15), textAlign: 'center' },
}));
