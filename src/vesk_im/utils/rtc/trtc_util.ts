import { permissions } from '@/platform/device/permissions';
import { PermissionGroup } from '@/platform/device/permissions_types';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

async function request(name: string, groups: PermissionGroup[]): Promise<boolean> {
  for (const group of groups) {
    if (await permissions.request(group)) continue;
    ToastUtil.showNegativeToast(`请到“设置”中开启${name}权限`);
    return false;
  }
  return true;
}

/** What calls need the user's leave for. */
export class TrtcUtil {
  static requestTrtcPermission = () =>
    request('摄像头及麦克风', [PermissionGroup.camera, PermissionGroup.microphone]);

  static requestMicPermission = () => request('麦克风', [PermissionGroup.microphone]);
}
