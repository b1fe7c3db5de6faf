import { device } from '@/platform/device/device';
import { permissions } from '@/platform/device/permissions';
import { PermissionGroup } from '@/platform/device/permissions_types';
import { LogUtil } from '@/platform/log_util';
import { pause } from '@/platform/pause';
import { type PushMessage, VeskJpush } from '@/vesk_push/vesk_jpush';
import { VeskPush } from '@/vesk_push/vesk_push';

import { BindPushApi } from '../api/app/bind_push_api';
import { Global } from '../config/global';
import { settings } from '../config/settings';
import { UploadErrorLogUtil } from '../utils/upload_error_log_util';
import { OnlineStatus, UserViewModel } from '../view_model/user_view_model';

/** No maker's service reaches the phone; that may change. */
const NO_MAKER = 99;

/** Seconds in which the first page comes in. */
const FIRST_PAGE_TIME = 1;

const jpush = VeskJpush.instance;

/** Notifications for the signed-in user. */
export class PushUtil {
  /** Comes after the user's consent to the privacy policy. */
  static init = () => VeskPush.instance.init(settings.push);

  /** Has the user's notifications sent to this phone. What has been done is not done again before the log-out. */
  static async bind() {
    const user = Global.getLocalUserAccount();
    if (!user || !Global.isLoginUserAccount() || UserViewModel.instance.loggedOut) return;
    jpush.setJpushListener({
      onReceiveNotification: withdrawInForeground,
      onOpenNotification: () => jpush.clearAllNotification(),
      onReceiveMessage: () => {},
    });
    const isSameUser = () => Global.getLocalUserAccount()?.id === user.id;
    const { jpushId } = user;
    const phone = (await device.readId().catch(() => null)) ?? '';
    if (!isSameUser()) return;
    // A new iPhone takes over all that the old one has stored, but not its notifications.
    if (jpushId && (jpushId !== Global.getJushAlias() || phone !== Global.getPushPhone()))
      jpush.bindJpushAlias({
        jpushAlias: jpushId,
        bindAlias(alias) {
          if (!isSameUser()) return;
          void Global.saveJushAlias(alias);
          void Global.setPushPhone(phone);
        },
        onUploadError: (type, message, code, _imId, jId) =>
          void UploadErrorLogUtil.uploadLog(type, message, { code, jId }),
      });
    if (device.osType === 'android' && !Global.getAndroidPushEquipmentCode()) await bindMaker(isSameUser);
  }

  static clearBadge = () => jpush.setJpushBadget({ badge: 0 });

  /** Only while the user does not see the app. */
  static showIOSNotification = (isShown: boolean) => jpush.iosApplyPushAuthority(isShown);

  /** Asks the user for the permission, shortly after the first page: Android stops the animations meanwhile. */
  static checkPushPermission() {
    // The service asks an iPhone for nothing but silence here, and without it the number on the icon never shows.
    if (device.osType)
      pause(FIRST_PAGE_TIME * 1000)
        .then(() => permissions.request(PermissionGroup.notification))
        .catch(LogUtil.e);
    jpush.iosApplyPushAuthority(false, { delayedSeconds: FIRST_PAGE_TIME });
  }
}

async function bindMaker(isSameUser: () => boolean) {
  const info = await VeskPush.instance.getPushInfo();
  if (!info || !isSameUser()) return;
  const { pushServerType, equipmentCode } = info;
  const { success } = await new BindPushApi().start({ pushServerType, equipmentCode });
  LogUtil.v(`push---->接口调用成功${pushServerType}`);
  if (success && pushServerType !== NO_MAKER && equipmentCode && isSameUser())
    void Global.setAndroidPushEquipmentCode(equipmentCode);
}

/** Whoever looks at the app needs no notification. */
function withdrawInForeground({ extras }: PushMessage) {
  const id = (extras as Record<string, unknown> | undefined)?.['cn.jpush.android.NOTIFICATION_ID'];
  if (UserViewModel.instance.onlineStatus !== OnlineStatus.foreground || id === undefined) return;
  jpush.clearNotification({ notificationId: Number(id) });
}
