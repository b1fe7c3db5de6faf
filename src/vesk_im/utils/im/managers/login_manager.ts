import { ImClient } from '@/easy_im/im_client';
import { VeskApplication } from '@/vesk_base/vesk_application';

import { UserSigExpiredEvent } from '../../../event/connection_event';
import { ImErrorUtil } from '../../error_util';

const sdk = () => ImClient.instance.loginManager;

/** Who is signed in to the message service. */
export class LoginManager {
  /** The last login has found nobody who could have refused it. */
  isOutOfReach = false;
  /** It has found that the signature has run out; whoever renews it signs in again. */
  hasExpired = false;

  /** Whether the account is signed in now. */
  async login(userID: string | null, userSig: string | null): Promise<boolean> {
    this.hasExpired = false;
    if (userID === null || userSig === null) return false;
    try {
      await sdk().login({ userID, userSig });
      this.isOutOfReach = false;
      return true;
    } catch (error) {
      const isKnown = this.isOutOfReach;
      this.hasExpired = ImErrorUtil.isExpiry(error);
      this.isOutOfReach = ImErrorUtil.isOutage(error);
      // The app gets itself another one.
      if (this.hasExpired) VeskApplication.eventBus.fire(new UserSigExpiredEvent());
      // An outage is tried again until it is over; the user hears of it once.
      else if (!isKnown || !this.isOutOfReach) ImErrorUtil.handleOwnException(error);
      return false;
    }
  }

  async logout(): Promise<void> {
    try {
      await sdk().logout();
    } catch (error) {
      ImErrorUtil.handleOwnException(error);
    }
  }

  getLoginStatus = () => sdk().getLoginStatus();

  getLoginUser = () => sdk().getLoginUser();
}
