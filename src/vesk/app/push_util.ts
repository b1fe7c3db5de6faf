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

/** `pushServerType` if the maker has no push service or returned no id. Not stored, so the next `bind` retries. */
const NO_MAKER = 99;

/** Seconds until the first page has finished its opening animation. */
const FIRST_PAGE_TIME = 1;

const jpush = VeskJpush.instance;

/** Notifications for the signed-in user. */
export class PushUtil {
  /** Only call this after the user has accepted the privacy policy. */
  static init = () => VeskPush.instance.init(settings.push);

  /** Registers this phone for the user's notifications. Idempotent until the logout. */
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
    // A new iPhone restores the stored alias from the old one's backup, but has to register for notifications itself.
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

  /** Turns iOS notifications on or off. The root page turns them off while the app is in the foreground. */
  static showIOSNotification = (isShown: boolean) => jpush.iosApplyPushAuthority(isShown);

  /** Asks for the notification permission after the first page's opening animation, which Android would pause. */
  static checkPushPermission() {
    // Needed on iOS too: `iosApplyPushAuthority(false)` requests no badge, so the icon would never show a number.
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

/** Removes a notification that arrives while the app is in the foreground. */
function withdrawInForeground({ extras }: PushMessage) {
  const id = (extras as Record<string, unknown> | undefined)?.['cn.jpush.android.NOTIFICATION_ID'];
  if (UserViewModel.instance.onlineStatus !== OnlineStatus.foreground || id === undefined) return;
  jpush.clearNotification({ notificationId: Number(id) });
}
