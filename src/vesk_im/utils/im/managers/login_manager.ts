import { ImClient } from '@/easy_im/im_client';
import { VeskApplication } from '@/vesk_base/vesk_application';

import { UserSigExpiredEvent } from '../../../event/connection_event';
import { ImErrorUtil } from '../../error_util';

const sdk = () => ImClient.instance.loginManager;

/** Login and logout at the message service. */
export class LoginManager {
  /** The last login has failed because of an outage or missing network, so a retry may succeed. */
  isUnreachable = false;
  /** The last login has failed because the signature has expired. `UserSignature` renews it and logs in again. */
  hasExpired = false;

  /** Returns whether the login has succeeded. */
  async login(userID: string | null, userSig: string | null): Promise<boolean> {
    this.hasExpired = false;
    if (userID === null || userSig === null) return false;
    try {
      await sdk().login({ userID, userSig });
      this.isUnreachable = false;
      return true;
    } catch (error) {
      const wasOutOfReach = this.isUnreachable;
      this.hasExpired = ImErrorUtil.isExpiry(error);
      this.isUnreachable = ImErrorUtil.isOutage(error);
      // `UserSignature` then gets a new signature.
      if (this.hasExpired) VeskApplication.eventBus.fire(new UserSigExpiredEvent());
      // The app retries during an outage. Only the first failure shows a toast.
      else if (!wasOutOfReach || !this.isUnreachable) ImErrorUtil.handleOwnException(error);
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
