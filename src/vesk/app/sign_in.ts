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

/** The server's code for an account that has run out. */
const OVERDUE = 3602;
const FAILED = '登录失败，请稍后重试';

/** The ways to a session of the app: through the sign-in SDK, and on pages of the app's own. */
export class SignIn {
  private static running: Promise<void> | null = null;
  private static webPagesWait = false;
  /** Settles when the SDK has renewed the session at the start of the app, or has failed to. */
  static restored: Promise<void> = Promise.resolve();

  static get isRunning() {
    return SignIn.running !== null;
  }

  /** For somebody who has wished for what takes a user; the analytics service hears where that was. */
  static runFrom(source: string, options?: { tellWebPages: boolean }): Promise<void> {
    void VeskEventTracker.trackCustomEvent('loginPageView', { loginSource_var: source });
    return SignIn.run(options);
  }

  /**
   * Lets the user sign in. It never fails, and while it runs another call joins it. Web pages that have asked
   * who the user is are told in the end.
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

  /** Lets the SDK renew the stored user's session; a user whom it does not know any more is logged out. */
  static async restore() {
    const id = Global.getUserId();
    if (id === null) return;
    // Whoever has tapped to log out on a bad network may have closed the app before it was done.
    if (Global.isLeaving()) return SignIn.leave();
    void VeskEventTracker.setLoginUserId(String(id));
    if (Global.isOwnSignIn()) return;
    try {
      const info = (await SignIn.renew().catch(error => LogUtil.e(error))) ?? (await SignIn.renewInReach());
      const user = Global.getLocalUserAccount();
      if (user?.id !== id) return;
      if (!info) return await SignIn.leave();
      // The stored session is better than none.
      if (!info.SCN) return;
      user.accessToken = info.SCN;
      VeskBase.accessToken = user.accessToken;
      await Global.saveUserAccount(user);
    } catch (error) {
      // An SDK that does not work says nothing about the session; the server will.
      LogUtil.e(error);
    }
  }

  /** On a slow network the user has gone on to her chats by the time that it is done, and these are empty then. */
  private static async leave() {
    await UserViewModel.instance.userLogout();
    VeskApplication.eventBus.fire(new LoginOutEvent());
  }

  private static async renew() {
    return (await LoginManager.autoLogin()) ? await LoginManager.getLoginInfo() : null;
  }

  /**
   * Without a connection the SDK knows nobody either, and a log-out would cost the user what has not left yet. So its "no"
   * counts only between two answers of the platform: on the underground the connection comes and goes meanwhile.
   */
  private static async renewInReach() {
    await hearPlatform();
    const info = await SignIn.renew();
    if (!info) await hearPlatform();
    return info;
  }

  /**
   * Takes the server's answer to a sign-in on a page of the app. Answers whether the user is signed in now; if not,
   * the reason has been shown.
   */
  static async finish(reply: HttpData<LoginEntity>): Promise<boolean> {
    const user = userOf(reply);
    if (!user) return false;
    // Nothing of the last user may stay, and a log-out that still runs would end this session too.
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
    // Until a log-out is done, the last user still counts as signed in.
    await UserViewModel.instance.loggingOut;
    if (Global.isLoginUserAccount()) return;
    if ((await LoginManager.login()) !== true) return;
    // The SDK's page has gone, and the servers have yet to answer.
    if (!(await VeskLoading.during(SignIn.enter()))) return;
    // The SDK's pages take a moment to go; what follows opens views of its own.
    await pause(1000);
    Application.start();
    void new UserLoginRecordApi().start();
  }

  /** Makes whom the SDK has let in the user of the app. Answers whether she is. */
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
 * Fails unless the platform itself answers. In a hotel's Wi-Fi a sign-in page does so in its place, and while its servers
 * restart a gateway, which then says no for the SDK's too.
 */
async function hearPlatform() {
  const { success, message } = await new CommonConfigApi().start({ type: '1' });
  if (!success) throw new Error(message);
}

/** Whom the server has let in; otherwise the user is told its reason. */
function userOf({ success, result, statusCode, message }: HttpData<LoginEntity>): LoginEntity | null {
  if (success && result && result.id !== null) return result;
  if (Number(statusCode) === OVERDUE) VeskApplication.eventBus.fire(new BeOverdueEvent(message));
  else ToastUtil.showNegativeToast(message || FAILED);
  return null;
}
