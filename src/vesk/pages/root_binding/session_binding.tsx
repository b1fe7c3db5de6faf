import { pause } from '@/platform/pause';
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
/** Milliseconds until the platform is asked again whether the session is over. */
const DOUBTS = [1000, 3000];

const signedInUser = () => (Global.isLoginUserAccount() ? Global.getLocalUserAccount() : null);

interface Hooks {
  /** The session is over and its user is being logged out. */
  onSessionOver?: () => void;
  /** The user has read why. */
  onConfirmed?: () => void;
}

/** Answers what concerns the session, for the page that stands at the bottom: the splash or the root page. */
export class SessionBinding extends Binding {
  private kickedOffline?: ReturnType<typeof setTimeout>;
  private showsDialog = false;
  private hasEnded = false;
  /** The question whether a session that was refused is over. */
  private doubt: Promise<boolean> | null = null;
  /** Completes when the user has read what there is to read. */
  read: Promise<unknown> = Promise.resolve();

  constructor(private readonly hooks: Hooks = {}) {
    super();
  }

  override start() {
    const fire = (event: object) => VeskApplication.eventBus.fire(event);
    this.on(TokenExpiredEvent, () => this.hearRefusal());
    this.on(KickedOfflineEvent, () => {
      // A live room that is open lets go of its host.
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
    // What web pages ask about the session.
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
      const current = () => signedInUser()?.accessToken ?? null;
      if (token && token === current()) {
        fire(new TokenExpiredEvent());
        if (this.isEnding || (await this.isOver())) return;
      }
      fire(new H5NewTokenEvent(current()));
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
    // A visitor is led to the sign-in too, unless she is there already.
    if (!Global.isLoginUserAccount()) return SignIn.isRunning ? undefined : this.endSession(reason);
    // The page that has taken over hears of it by itself.
    if ((await this.isOver()) && !this.hasEnded) return this.endSession(reason);
  }

  private isOver() {
    return (this.doubt ??= isSessionOver().finally(() => (this.doubt = null)));
  }

  /** Late news of a session that is ending already concerns nobody. */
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
    // The log-out talks to the server with the dead token; until it is done the user still counts as signed in.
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
 * Servers that restart may refuse for a moment a session which is as good as ever, and a log-out would cost the user what she
 * has not sent yet. So the platform is asked again; without its answer the next refusal leads here once more.
 */
async function isSessionOver(): Promise<boolean> {
  const session = VeskBase.accessToken;
  for (const time of DOUBTS) {
    await pause(time);
    if (session !== VeskBase.accessToken) return false;
    const { httpCode } = await new OauthZentroInfoApi().start();
    if (httpCode === REFUSED) continue;
    // Whatever was refused has told the user nothing.
    ToastUtil.showNegativeToast(NO_REASON);
    return false;
  }
  return session === VeskBase.accessToken;
}

/** A message that only its button closes. */
const tell = (title: string, button?: string) =>
  showDialog(
    close => (
      <BackGuard onWillPop={() => false}>
        <BaseDialog title={title} determine={button} onlySureType onPressed={() => close()} />
      </BackGuard>
    ),
    { barrierDismissible: false, outlastsPages: true },
  );
