import { LogUtil } from '@/platform/log_util';
import { withTimeout } from '@/platform/with_timeout';
import { NO_REASON } from '@/vesk_base/api/no_reason';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { VeskBase } from '@/vesk_base/vesk_base';
import { BackGuard } from '@/vesk_base/widgets/back_guard';
import { BaseDialog } from '@/vesk_base/widgets/dialogs/base_dialog';
import { showDialog } from '@/vesk_base/widgets/dialogs/popups';
import { KickedOfflineEvent } from '@/vesk_im/event/connection_event';
import { IMLianMaiEvent, IMLianMaiType, PrivateAnchorOffEvent } from '@/vesk_im/event/live_event';
import {
  GetAccessTokenEvent,
  GetUserInfoEvent,
  H5NewTokenEvent,
  H5TokenExpiredEvent,
  IsLoginAccountEvent,
  LoginNewTokenEvent,
  SendUserInfoEvent,
  WebNeedTokenEvent,
} from '@/vesk_webview/event/web_events';

import { OauthZentroInfoApi } from '../../api/login/oauth_api';
import { SignIn } from '../../app/sign_in';
import { Global } from '../../config/global';
import { BeOverdueEvent, GoLoginEvent } from '../../event/login/session_events';
import { TokenExpiredEvent } from '../../event/login/token_expired_event';
import { UserViewModel } from '../../view_model/user_view_model';
import { Binding } from './binding';

const KICKED_OFFLINE_DELAY = 500;

const REFUSED = 401;
/** Milliseconds that the sign-in SDK gets at the start of the app to renew an expired session. */
const RENEWAL_TIMEOUT = 5000;

const signedInUser = () => (Global.isLoginUserAccount() ? Global.getLocalUserAccount() : null);

interface Hooks {
  /** Called when the session is over and its user is being logged out. */
  onSessionOver?: () => void;
  /** Called when the user has closed the dialog that gives the reason. */
  onConfirmed?: () => void;
}

/** Ends expired sessions and answers web pages about the session. Owned by the splash, later by the root page. */
export class SessionBinding extends Binding {
  private kickedOffline?: ReturnType<typeof setTimeout>;
  private showsDialog = false;
  private hasEnded = false;
  /** The running check whether the session is over. All requests that the server refuses meanwhile share it. */
  private sessionCheck: Promise<boolean> | null = null;
  /** Resolves when the user has closed the last dialog about the session. */
  read: Promise<unknown> = Promise.resolve();

  constructor(private readonly hooks: Hooks = {}) {
    super();
  }

  override start() {
    const fire = (event: object) => VeskApplication.eventBus.fire(event);
    this.on(TokenExpiredEvent, () => this.hearRefusal());
    this.on(KickedOfflineEvent, () => {
      // Close all live rooms, private and public.
      fire(new PrivateAnchorOffEvent(null, null, true));
      fire(new IMLianMaiEvent(IMLianMaiType.TYPE_ANCHOR_EXIT));
      clearTimeout(this.kickedOffline);
      this.kickedOffline = setTimeout(
        () => Global.isLoginUserAccount() && void this.endSession('您的账号已在其他设备登录'),
        KICKED_OFFLINE_DELAY,
      );
    });
    this.on(BeOverdueEvent, ({ message }) => this.explainOverdue(message));
    this.on(GoLoginEvent, () => SignIn.run());
    // Questions of web pages about the session.
    this.on(GetUserInfoEvent, () => {
      const user = signedInUser();
      if (user) fire(new SendUserInfoEvent(user.toJson()));
      else void SignIn.runFrom('问卷', { tellWebPages: true });
    });
    this.on(IsLoginAccountEvent, () => {
      const user = signedInUser();
      if (user) fire(new LoginNewTokenEvent(user.accessToken ?? ''));
      else void SignIn.runFrom('施工保险');
    });
    this.on(GetAccessTokenEvent, () => fire(new WebNeedTokenEvent(signedInUser()?.accessToken ?? '')));
    this.on(H5TokenExpiredEvent, async ({ token }) => {
      const tokenNow = () => signedInUser()?.accessToken ?? null;
      // A page that got its expired token back would retry forever. Without a user, pages send the text "null".
      if (token !== String(tokenNow())) return fire(new H5NewTokenEvent(tokenNow()));
      // The sign-in SDK may renew the session during this check, or the user may sign in again.
      await this.hearRefusal();
      const renewed = tokenNow();
      if (renewed && renewed !== token) fire(new H5NewTokenEvent(renewed));
    });
  }

  override dispose() {
    this.hasEnded = true;
    clearTimeout(this.kickedOffline);
    super.dispose();
  }

  private async hearRefusal() {
    if (this.isEnding) return;
    const reason = '登录已过期，请重新登录';
    // The server also refuses visitors: ask them to log in, unless a login is in progress.
    if (!Global.isLoginUserAccount()) return SignIn.isRunning ? undefined : this.endSession(reason);
    this.sessionCheck ??= isSessionOver().finally(() => (this.sessionCheck = null));
    // After `dispose`, the next page's own `SessionBinding` ends the session.
    if ((await this.sessionCheck) && !this.hasEnded) return this.endSession(reason);
  }

  /** True while the user is being logged out. Further errors about the session are then ignored. */
  private get isEnding() {
    return this.showsDialog || UserViewModel.instance.loggingOut !== null;
  }

  private async endSession(reason: string) {
    if (this.isEnding) return;
    this.showsDialog = true;
    this.hooks.onSessionOver?.();
    const loggedOut = UserViewModel.instance.userLogout();
    await (this.read = tell(reason));
    this.hooks.onConfirmed?.();
    // Until the logout is done, the user counts as logged in, and the login page below would not open.
    await loggedOut;
    this.showsDialog = false;
    if (!Global.isLoginUserAccount()) await SignIn.run();
  }

  private async explainOverdue(message: string) {
    if (this.showsDialog) return;
    this.showsDialog = true;
    const loggedOut = UserViewModel.instance.userLogout();
    await (this.read = tell(message, '我知道了'));
    await loggedOut;
    this.showsDialog = false;
  }
}

/**
 * Asks the platform whether the session is over: a single server may refuse a valid one, and a logout deletes all
 * unsent messages. If the platform does not reply, the session stays, and the next refused request asks again.
 */
async function isSessionOver(): Promise<boolean> {
  const session = VeskBase.accessToken;
  await withTimeout(RENEWAL_TIMEOUT, SignIn.restored).catch(LogUtil.v);
  if (session !== VeskBase.accessToken) return false;
  const { httpCode } = await new OauthZentroInfoApi().start();
  if (session !== VeskBase.accessToken) return false;
  // The session stays, so tell the user that the request has failed: after a 401 it shows no error of its own.
  if (httpCode !== REFUSED) ToastUtil.showNegativeToast(NO_REASON);
  return httpCode === REFUSED;
}

/** A dialog that only its button closes. */
const tell = (title: string, button?: string) =>
  showDialog(
    close => (
      <BackGuard onWillPop={() => false}>
        <BaseDialog title={title} determine={button} onlySureType onPressed={() => close()} />
      </BackGuard>
    ),
    { barrierDismissible: false, outlastsPages: true },
  );
