import { device } from '@/platform/device/device';
import { permissions as platform } from '@/platform/device/permissions';
import { PermissionGroup } from '@/platform/device/permissions_types';

import { ToastUtil } from './toast_util';

export { PermissionGroup };

type System = 'android' | 'ios' | 'browser';

/** The permission's name in toasts, and the systems that have this permission. */
const GROUPS: Record<PermissionGroup, [name: string, ...systems: System[]]> = {
  calendar: ['日历权限', 'android', 'ios'],
  camera: ['摄像头权限', 'android', 'ios', 'browser'],
  contacts: ['通讯录权限', 'android', 'ios'],
  location: ['定位权限', 'android', 'ios', 'browser'],
  locationAlways: ['定位权限', 'android', 'ios', 'browser'],
  locationWhenInUse: ['定位权限', 'android', 'ios', 'browser'],
  mediaLibrary: ['媒体资料库权限', 'ios'],
  microphone: ['麦克风权限', 'android', 'ios', 'browser'],
  phone: ['电话权限', 'android'],
  photos: ['相册权限', 'ios'],
  photosAddOnly: ['相册权限', 'ios'],
  reminders: ['提醒事项权限', 'ios'],
  sensors: ['传感器权限', 'android', 'ios'],
  sms: ['短信权限', 'android'],
  speech: ['Siri权限', 'android', 'ios'],
  storage: ['存储权限', 'android'],
  ignoreBatteryOptimizations: ['忽略节电', 'android'],
  notification: ['通知权限', 'android', 'ios'],
  accessMediaLocation: ['私有存储权限', 'android'],
  activityRecognition: ['活动识别', 'android'],
  unknown: ['所需权限', 'android', 'ios'],
};

const tell = (refused: PermissionGroup) => ToastUtil.show(`请到设置中开启${GROUPS[refused][0]}`);

/** Requests and checks permissions. All methods resolve with true if everything is granted. */
export class PermissionUtil {
  /** Requests all permissions that are not granted yet, and shows a toast for the first one that is refused. */
  static async requestGroup(permissions: readonly PermissionGroup[]): Promise<boolean> {
    const refused: PermissionGroup[] = [];
    for (const permission of PermissionUtil.devicePermissions(permissions))
      if (!(await platform.request(permission))) refused.push(permission);
    if (refused[0]) tell(refused[0]);
    return refused.length === 0;
  }

  static request = (permission: PermissionGroup) => PermissionUtil.requestGroup([permission]);

  /** Requests the permission to store files, such as downloads. */
  static storage = () => PermissionUtil.request(PermissionGroup.storage);

  /** Checks permissions without requesting them. */
  static async checkGroup(permissions: readonly PermissionGroup[], showTips: boolean): Promise<boolean> {
    for (const permission of PermissionUtil.devicePermissions(permissions)) {
      if (await platform.isGranted(permission)) continue;
      if (showTips) tell(permission);
      return false;
    }
    return true;
  }

  static check = (permission: PermissionGroup, showTips: boolean) =>
    PermissionUtil.checkGroup([permission], showTips);

  /** The permissions that exist on this system. */
  static devicePermissions(permissions: readonly PermissionGroup[]): PermissionGroup[] {
    const system = device.osType ?? 'browser';
    return permissions.filter(it => GROUPS[it].includes(system));
  }
}
