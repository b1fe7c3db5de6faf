import { ImClient } from '@/easy_im/im_client';

import { ImErrorUtil } from '../../error_util';

const sdk = () => ImClient.instance.loginManager;

/** Who is signed in to the message service. */
export class LoginManager {
  /** Whether the account is signed in now. */
  async login(userID: string | null, userSig: string | null): Promise<boolean> {
    if (userID === null || userSig === null) return false;
    try {
      await sdk().login({ userID, userSig });
      return true;
    } catch (error) {
      ImErrorUtil.handleImException(error);
      return false;
    }
  }

  async logout(): Promise<void> {
    try {
      await sdk().logout();
    } catch (error) {
      ImErrorUtil.handleImException(error);
    }
  }

  getLoginStatus = () => sdk().getLoginStatus();

  getLoginUser = () => sdk().getLoginUser();
}
