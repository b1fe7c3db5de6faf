import { LogUtil } from '@/platform/log_util';
import { pause } from '@/platform/pause';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { VeskBase } from '@/vesk_base/vesk_base';
import { VeskLoading } from '@/vesk_base/widgets/loading/vesk_loading';
import { VeskEventTracker } from '@/vesk_gio/vesk_event_tracker';
import { SendUserInfoEvent } from '@/vesk_webview/event/web_events';
import type { HttpData } from '@/wexa_http/http_data';

import { CommonConfigApi } from '../api/app/common_api';
import { OauthZentroLoginApi, UserLoginRecordApi } from '../api/login/oauth_api';
import { Global } from '../config/global';
import { LoginEntity } from '../entity/login/login_entity';
import { BeOverdueEvent, LoginOutEvent } from '../event/login/session_events';
import { UserViewModel } from '../view_model/user_view_model';
import { Application } from './application';
import { LoginManager } from './login_manager';

/** The server's error code for an expired account. */
const OVERDUE = 3602;
const FAILED = '登录失败，请稍后重试';

/** Signs users in: through the vendor's login SDK, or after a login on the app's own pages. */
export class SignIn {
  private static running: Promise<void> | null = null;
  private static webPagesWait = false;
  /** Resolves when `restore` is done at the start of the app, whether the session was renewed or not. */
  static restored: Promise<void> = Promise.resolve();

  static get isRunning() {
    return SignIn.running !== null;
  }

  /** Signs in for a feature that needs an account; `source` names it for analytics. */
  static runFrom(source: string, options?: { tellWebPages: boolean }): Promise<void> {
    void VeskEventTracker.trackCustomEvent('loginPageView', { loginSource_var: source });
    return SignIn.run(options);
  }

  /**
   * Lets the user log in. Never rejects; simultaneous calls share one login. With `tellWebPages`, the web pages that
   * have asked for the user get the user's data after a successful login.
   */
  static run({ tellWebPages = false } = {}): Promise<void> {
    SignIn.webPagesWait ||= tellWebPages;
    SignIn.running ??= SignIn.signIn()
      .catch(error => {
        LogUtil.e(error);
        ToastUtil.showNegativeToast(FAILED);
      })
      .finally(() => {
        SignIn.running = null;
        SignIn.webPagesWait = false;
      });
    return SignIn.running;
  }

  /** Renews the stored user's session through the SDK, or logs the user out if the SDK no longer knows them. */
  static async restore() {
    const id = Global.getUserId();
    if (id === null) return;
    // The app was closed before a slow logout was done: finish it.
    if (Global.isLeaving()) return SignIn.leave();
    void VeskEventTracker.setLoginUserId(String(id));
    if (Global.isOwnSignIn()) return;
    try {
      const info =
        (await SignIn.renew().catch(error => LogUtil.e(error))) ?? (await SignIn.renewWhileOnline());
      const user = Global.getLocalUserAccount();
      if (user?.id !== id) return;
      if (!info) return await SignIn.leave();
      // Without a new token, keep the stored one.
      if (!info.SCN) return;
      user.accessToken = info.SCN;
      VeskBase.accessToken = user.accessToken;
      await Global.saveUserAccount(user);
    } catch (error) {
      // Keep the session: an error does not mean that it has expired. If it has, the server refuses the next request.
      LogUtil.e(error);
    }
  }

  /** Logs out and leads to the home tab: on a slow network the user may have opened the chats, which are empty now. */
  private static async leave() {
    await UserViewModel.instance.userLogout();
    VeskApplication.eventBus.fire(new LoginOutEvent());
  }

  private static async renew() {
    return (await LoginManager.autoLogin()) ? await LoginManager.getLoginInfo() : null;
  }

  /**
   * Without a network, the SDK also reports that there is no user, and a wrong logout would delete unsent messages.
   * So this "no" only counts if the platform replies both before and after it.
   */
  private static async renewWhileOnline() {
    await checkPlatformReplies();
    const info = await SignIn.renew();
    if (!info) await checkPlatformReplies();
    return info;
  }

  /** Starts a session after a login on the app's own pages. If that fails, shows the reason and returns false. */
  static async finish(reply: HttpData<LoginEntity>): Promise<boolean> {
    const user = userOf(reply);
    if (!user) return false;
    // Log the previous user out completely. A logout that is still running would otherwise end the new session too.
    if (Global.isLoginUserAccount()) {
      await UserViewModel.instance.userLogout();
      VeskApplication.eventBus.fire(new LoginOutEvent());
    }
    VeskBase.accessToken = user.accessToken;
    if (!(await UserViewModel.instance.userLogin(user))) return false;
    void Global.setOwnSignIn(true);
    Application.start();
    void new UserLoginRecordApi().start();
    return true;
  }

  private static async signIn() {
    // Until a logout is done, the previous user still counts as signed in.
    await UserViewModel.instance.loggingOut;
    if (Global.isLoginUserAccount()) return;
    if ((await LoginManager.login()) !== true) return;
    // Shows a loading overlay: the SDK's login page has closed, but the servers have not replied yet.
    if (!(await VeskLoading.during(SignIn.enter()))) return;
    // Wait until the SDK's pages have closed: the listeners of `LoginSuccessEvent` may open pages of the app.
    await pause(1000);
    Application.start();
    void new UserLoginRecordApi().start();
  }

  /** Exchanges the SDK's session for one of the app and stores the user. Returns false if that fails. */
  private static async enter(): Promise<boolean> {
    const info = await LoginManager.getLoginInfo();
    if (!info) return false;

    const token = info.SCN ?? '';
    const unconfirmed = new LoginEntity();
    unconfirmed.accessToken = token;
    await Global.saveUserAccount(unconfirmed);

    const user = userOf(await new OauthZentroLoginApi(token).exchange());
    if (!user) {
      await Global.saveUserAccount(null);
      await LoginManager.logOut();
      return false;
    }

    user.accessToken = token;
    VeskBase.accessToken = token;
    if (!(await UserViewModel.instance.userLogin(user))) {
      await LoginManager.logOut();
      return false;
    }
    if (SignIn.webPagesWait) VeskApplication.eventBus.fire(new SendUserInfoEvent(user.toJson()));
    return true;
  }
}

/**
 * Throws if the reply does not come from the platform itself, but from a hotel's Wi-Fi login page or, while the servers
 * restart, from their gateway. The SDK cannot reach its servers then either.
 */
async function checkPlatformReplies() {
  const { success, message } = await new CommonConfigApi().start({ type: '1' });
  if (!success) throw new Error(message);
}

/** The user from a successful reply. Otherwise shows the server's reason and returns null. */
function userOf({ success, result, statusCode, message }: HttpData<LoginEntity>): LoginEntity | null {
  if (success && result && result.id !== null) return result;
  if (Number(statusCode) === OVERDUE) VeskApplication.eventBus.fire(new BeOverdueEvent(message));
  else ToastUtil.showNegativeToast(message || FAILED);
  return null;
}
