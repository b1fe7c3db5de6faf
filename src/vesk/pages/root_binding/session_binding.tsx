import type { Unsubscribe } from '@/platform/emitter';
import { BackGuard } from '@/vesk_base/widgets/back_guard';
import { BaseDialog } from '@/vesk_base/widgets/base_dialog';
import { showDialog } from '@/vesk_base/widgets/popups';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { KickedOfflineEvent } from '@/vesk_im/event/connection_event';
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

import { SignIn } from '../../app/sign_in';
import { Global } from '../../config/global';
import { BeOverdueEvent, GoLoginEvent } from '../../event/session_events';
import { TokenExpiredEvent } from '../../event/token_expired_event';
import { UserViewModel } from '../../view_model/user_view_model';

const KICKED_OFFLINE_DELAY = 500;

const signedInUser = () => (Global.isLoginUserAccount() ? Global.getLocalUserAccount() : null);

interface Hooks {
  /** The session is over and its user is being logged out. */
  onSessionOver?: () => void;
  /** The user has read why. */
  onConfirmed?: () => void;
}

/** Answers what concerns the session, for the page that stands at the bottom: the splash or the root page. */
export class SessionBinding {
  private readonly subscriptions: Unsubscribe[] = [];
  private kickedOffline?: ReturnType<typeof setTimeout>;
  private showsDialog = false;
  /** Completes when the user has read what there is to read. */
  read: Promise<unknown> = Promise.resolve();

  constructor(private readonly hooks: Hooks = {}) {}

  start() {
    const bus = VeskApplication.eventBus;
    this.subscriptions.push(
      bus.on(TokenExpiredEvent, () => void this.endSession('登录已过期，请重新登录')),
      bus.on(KickedOfflineEvent, () => {
        clearTimeout(this.kickedOffline);
        this.kickedOffline = setTimeout(
          () => void this.endSession('您的账号已在其他设备登录'),
          KICKED_OFFLINE_DELAY,
        );
      }),
      bus.on(BeOverdueEvent, ({ message }) => void this.explainOverdue(message)),
      bus.on(GoLoginEvent, () => void SignIn.run()),
      // What web pages ask about the session.
      bus.on(GetUserInfoEvent, () => {
        const user = signedInUser();
        if (user) bus.fire(new SendUserInfoEvent(user.toJson()));
        else void SignIn.run({ tellWebPages: true });
      }),
      bus.on(IsLoginAccountEvent, () => {
        const user = signedInUser();
        if (user) bus.fire(new LoginNewTokenEvent(user.accessToken ?? ''));
        else void SignIn.run();
      }),
      bus.on(GetAccessTokenEvent, () => bus.fire(new WebNeedTokenEvent(signedInUser()?.accessToken ?? ''))),
      bus.on(H5TokenExpiredEvent, ({ token }) => {
        const current = signedInUser()?.accessToken ?? null;
        bus.fire(token && token === current ? new TokenExpiredEvent() : new H5NewTokenEvent(current));
      }),
    );
  }

  dispose() {
    clearTimeout(this.kickedOffline);
    for (const stop of this.subscriptions.splice(0)) stop();
  }

  private async endSession(reason: string) {
    // Late news of a session that is over already, or about to be.
    if (this.showsDialog || UserViewModel.instance.loggedOut || !Global.isLoginUserAccount()) return;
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

/** A message that only its button closes. */
const tell = (title: string, button?: string) =>
  showDialog(
    close => (
      <BackGuard onWillPop={() => false}>
        <BaseDialog title={title} determine={button} onlySureType onPressed={() => close()} />
      </BackGuard>
    ),
    { barrierDismissible: false },
  );
