import { LogUtil } from '@/platform/log_util';
import { within } from '@/platform/within';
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

/** The user's time with the message service. */
interface ChatSession {
  isOnline(): Promise<boolean>;
  /** Begins it again after it has been lost. */
  resume(): Promise<void>;
  /** Ends the user's call, if she is in one. */
  hangUp?(): Promise<void>;
  /** Does nothing when there is none. */
  end(): Promise<void>;
}

const MALE = 1;
const SERVER_TIMEOUT = 4000;
const CHATS_TIMEOUT = 1000;

/** The servers get some time, but they cannot keep the user signed in. */
const briefly = (call: Promise<unknown>) => within(SERVER_TIMEOUT, call).catch(error => LogUtil.e(error));

/** The signed-in user, for the whole app. */
export class UserViewModel extends ViewStateModel {
  static readonly instance = new UserViewModel();

  loggedOut = false;
  onlineStatus = OnlineStatus.unknown;
  /** Brought along by the message module, which the first page does without. */
  chats: ChatSession | null = null;
  /** The log-out that runs now; whoever signs in waits for it. */
  loggingOut: Promise<void> | null = null;

  /** Stores a user who has just signed in. Without room for that she is not, and reads why. */
  async userLogin(user: LoginEntity): Promise<boolean> {
    // The log-out of the last one may still have something to undo on this device.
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

  /** Never fails. While a log-out runs, another call joins it. */
  userLogout(): Promise<void> {
    this.loggingOut ??= this.logOut().finally(() => (this.loggingOut = null));
    return this.loggingOut;
  }

  private async logOut() {
    // A visitor's would meet whoever signs in next, should the app end before it is done.
    if (Global.isLoginUserAccount()) void Global.setLeaving();
    this.updateUserLoginStatus(true);
    void VeskEventTracker.cleanLoginUserId();
    if (this.chats?.hangUp) await briefly(this.chats.hangUp());
    const isOnline = Global.isLoginUserAccount() && (await this.isOnline());
    if (isOnline) {
      // One after the other: the log-out ends the session that the status needs.
      await briefly(this.putUserStatus(OnlineStatus.loggedOut));
      await briefly(new ZtLoginOutApi().start());
    }
    await this.chats?.end();
    await Application.logout();
    this.notifyListeners();
  }

  private async isOnline() {
    if (!this.chats) return false;
    return within(CHATS_TIMEOUT, this.chats.isOnline()).catch(() => false);
  }

  /** Takes a refreshed record of the same user. */
  updateUserEntity(user: LoginEntity) {
    void Global.saveUserAccount(user);
    this.notifyListeners();
    const { id, name, phone, sex } = user;
    // Numbers stay numbers here, unlike after a sign-in; the reports count on it.
    void VeskEventTracker.setLoginUserAttributes({
      username_ppl: name,
      userid_ppl: id,
      gender_ppl: sex,
      phone_ppl: phone,
    });
  }

  updateUserLoginStatus(loggedOut: boolean) {
    // While the log-out runs, the user is still stored; a page that opens then takes her for signed in.
    this.loggedOut = loggedOut || this.loggingOut !== null;
    this.notifyListeners();
  }

  /** Somebody uses the app, and is not about to leave. */
  get isSignedIn() {
    return !this.loggedOut && Global.isLoginUserAccount();
  }

  putUserStatus(status: OnlineStatus) {
    this.onlineStatus = status;
    this.notifyListeners();
    return new PutUserStatus().start({ status });
  }
}
