import { permissions } from '@/platform/device/permissions';
import { PermissionGroup } from '@/platform/device/permissions_types';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

/** The app has no switch of its own; it shows the system's. */
export class SetNotificationViewModel extends ViewStateModel {
  notifyEnabled = false;

  async checkNotificationPermission() {
    const isEnabled = await permissions.isGranted(PermissionGroup.notification).catch(() => false);
    if (isEnabled === this.notifyEnabled) return;
    this.notifyEnabled = isEnabled;
    this.notifyListeners();
  }

  async openSettings() {
    if (await permissions.openSettings()) return;
    // A browser does not open its settings, but it may ask the user.
    if (!this.notifyEnabled && (await permissions.request(PermissionGroup.notification)))
      await this.checkNotificationPermission();
    else ToastUtil.show('请到设置中修改通知权限');
  }
}
