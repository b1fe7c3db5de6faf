import { permissions } from '@/platform/device/permissions';
import { PermissionGroup } from '@/platform/device/permissions_types';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

/** Shows the system's permission for notifications, since the app has no setting of its own. */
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
    // A browser cannot open its settings, but it can ask the user for the permission.
    if (!this.notifyEnabled && (await permissions.request(PermissionGroup.notification)))
      await this.checkNotificationPermission();
    else ToastUtil.show('请到设置中修改通知权限');
  }
}
