import { setAppBadge } from '@/platform/app/app_badge';
import { LogUtil } from '@/platform/log_util';
import { withTimeout } from '@/platform/with_timeout';
import { CacheUtil } from '@/vesk_base/file/cache_util';
import { SpUtil } from '@/vesk_base/utils/sp_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { VeskBase } from '@/vesk_base/vesk_base';
import { CacheSingleDataBinding } from '@/vesk_base/view_model/cache_single_data_binding';
import { VeskJpush } from '@/vesk_push/vesk_jpush';
import { VeskPush } from '@/vesk_push/vesk_push';

import { Global, PrivacyAgreementStatus } from '../config/global';
import { LoginSuccessEvent } from '../event/login/session_events';
import { LoginManager } from './login_manager';
import { dropUserFiles } from './user_files';

const SDK_TIMEOUT = 5000;

/** Starts and ends the user's session on this device. */
export class Application {
  /** Resumes the stored user's session, if there is one. */
  static start() {
    const user = Global.getLocalUserAccount();
    if (!user || !Global.isLoginUserAccount() || Global.isLeaving()) return;
    VeskBase.accessToken = user.accessToken;
    VeskApplication.eventBus.fire(new LoginSuccessEvent());
  }

  /** Deletes the user's session and data from this device, even if an SDK fails or hangs. */
  static async logout() {
    // First, so that no web page, such as the partner's shop, shows this user's session or data to the next user.
    await withTimeout(SDK_TIMEOUT, CacheUtil.clearWebView()).catch(error => LogUtil.e(error));
    await withTimeout(SDK_TIMEOUT, LoginManager.logOut()).catch(error => LogUtil.e(error));
    VeskBase.endSession();

    const config = Global.getCommonConfig();
    const hasUsedLive = Global.getPubLiveFristUse();
    const hasAgreed = Global.isAgreeAgreement();
    const hasConsented = Global.isAgreePrivacyAgreement() === PrivacyAgreementStatus.none;
    const privacyVersion = Global.agreePrivacyAgreementVersion;
    const payments = Global.getWaitingPayments();
    void SpUtil.clear();
    CacheSingleDataBinding.dropAll();
    void Global.saveCommonConfig(config);
    void Global.setPubLiveFristUse(hasUsedLive);
    if (payments.length) void Global.saveWaitingPayments(payments);
    if (hasAgreed) void Global.setAgreeAgreement(true);
    if (hasConsented) void Global.setAgreePrivacyAgreement(privacyVersion);
    // Notifications may contain chat messages, which the next user must not see.
    VeskJpush.instance.clearAllNotification();
    // During the splash no page updates the badge yet: the old number would stay until the next login.
    setAppBadge(0).catch(error => LogUtil.v(error));
    await withTimeout(SDK_TIMEOUT, VeskPush.instance.unInitPush()).catch(error => LogUtil.e(error));
    // Last, since many files take long, and Android may suspend the app while it is in the background.
    await dropUserFiles();
  }
}
