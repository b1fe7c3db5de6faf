import { LogUtil } from '@/platform/log_util';
import { withTimeout } from '@/platform/with_timeout';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskBase } from '@/vesk_base/vesk_base';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';
import { VeskEventTracker } from '@/vesk_gio/vesk_event_tracker';

import { PutUserStatus, ZtLoginOutApi } from '../api/login/oauth_api';
import { Application } from '../app/application';
import { Global } from '../config/global';
import type { LoginEntity } from '../entity/login/login_entity';

export enum OnlineStatus {
  unknown = -1,
  background = 0,
  foreground = 1,
  loggedOut = 2,
}

/** The user's session with the message service. */
interface ChatSession {
  isOnline(): Promise<boolean>;
  /** Starts the session again after it has been lost. */
  resume(): Promise<void>;
  /** Ends the user's current call, if any. */
  hangUp?(): Promise<void>;
  /** Ends the session, if there is one. */
  end(): Promise<void>;
}

const MALE = 1;
const SERVER_TIMEOUT = 4000;
const CHATS_TIMEOUT = 1000;

/** Waits for a few seconds at most, and ignores errors: a server that does not answer must not prevent the logout. */
const briefly = (call: Promise<unknown>) =>
  withTimeout(SERVER_TIMEOUT, call).catch(error => LogUtil.e(error));

/** The signed-in user, for the whole app. */
export class UserViewModel extends ViewStateModel {
  static readonly instance = new UserViewModel();

  loggedOut = false;
  onlineStatus = OnlineStatus.unknown;
  /** Set by the message module, which is loaded after the first page. */
  chats: ChatSession | null = null;
  /** The running logout. A login has to wait for it. */
  loggingOut: Promise<void> | null = null;

  /** Stores a user who has just signed in. If the storage is full, the login fails and a toast tells why. */
  async userLogin(user: LoginEntity): Promise<boolean> {
    // The previous user's logout may still be deleting their data.
    await this.loggingOut;
    if (!(await Global.saveUserAccount(user))) {
      await Global.saveUserAccount(null);
      VeskBase.endSession();
      ToastUtil.showNegativeToast('存储空间不足');
      return false;
    }
    this.updateUserLoginStatus(false);
    const { id, name, phone, sex } = user;
    void VeskEventTracker.setLoginUserId(String(id));
    void VeskEventTracker.setLoginUserAttributes({
      username_ppl: name,
      userid_ppl: String(id),
      gender_ppl: sex === MALE ? '男' : '女',
      phone_ppl: phone,
    });
    return true;
  }

  /** Logs the user out. Never rejects; simultaneous calls share one logout. */
  userLogout(): Promise<void> {
    this.loggingOut ??= this.logOut().finally(() => (this.loggingOut = null));
    return this.loggingOut;
  }

  private async logOut() {
    // Not without a user: if the app is killed now, the flag would log out the next user who signs in.
    if (Global.isLoginUserAccount()) void Global.setLeaving();
    this.updateUserLoginStatus(true);
    void VeskEventTracker.cleanLoginUserId();
    if (this.chats?.hangUp) await briefly(this.chats.hangUp());
    const isOnline = Global.isLoginUserAccount() && (await this.isOnline());
    if (isOnline) {
      // In this order: the status request needs the session, which the logout request ends.
      await briefly(this.putUserStatus(OnlineStatus.loggedOut));
      await briefly(new ZtLoginOutApi().start());
    }
    await this.chats?.end();
    await Application.logout();
    this.notifyListeners();
  }

  private async isOnline() {
    if (!this.chats) return false;
    return withTimeout(CHATS_TIMEOUT, this.chats.isOnline()).catch(() => false);
  }

  /** Stores an updated record of the same user. */
  updateUserEntity(user: LoginEntity) {
    void Global.saveUserAccount(user);
    this.notifyListeners();
    const { id, name, phone, sex } = user;
    // The analytics reports expect numbers here, unlike in `userLogin`.
    void VeskEventTracker.setLoginUserAttributes({
      username_ppl: name,
      userid_ppl: id,
      gender_ppl: sex,
      phone_ppl: phone,
    });
  }

  updateUserLoginStatus(loggedOut: boolean) {
    // During a logout, `false` has no effect: the user is still stored, and new pages would treat them as signed in.
    this.loggedOut = loggedOut || this.loggingOut !== null;
    this.notifyListeners();
  }

  /** True while a user is signed in; false as soon as a logout begins. */
  get isSignedIn() {
    return !this.loggedOut && Global.isLoginUserAccount();
  }

  putUserStatus(status: OnlineStatus) {
    this.onlineStatus = status;
    this.notifyListeners();
    return new PutUserStatus().start({ status });
  }
}
