import { VeskApplication } from '@/vesk_base/vesk_application';

import { GetUserSigApi } from './api/conversation_apis';
import { NewUserSigEvent } from './event/channel_event';
import { SyncServerEvent, SyncStatus } from './event/conversation_event';
import { imContext } from './im_context';
import { AppImClient } from './utils/im/app_im_client';

/** Renews the signature for logging in to the message service after it has expired. */
export class UserSignature {
  /** The login failed even with a new signature, so another one would not help. Reset by the app's next login. */
  static isHopeless = false;
  /** Logs in with the signature in `imContext`. Set by `VeskIM`, which cannot be imported here (import cycle). */
  static signIn: () => Promise<boolean> = async () => false;
  private static isRenewing = false;

  /** Gets a new signature and logs in with it, unless the user has logged out meanwhile. */
  static async renew(isSameUser: () => boolean): Promise<boolean> {
    const { tid } = imContext;
    const { loginManager } = AppImClient.instance;
    if (!tid || UserSignature.isRenewing || UserSignature.isHopeless) return false;
    UserSignature.isRenewing = true;
    try {
      const { success, isRefused, result } = await new GetUserSigApi().start({ userId: tid });
      if (!isSameUser()) return false;
      const userSig = result?.userSig;
      if (!userSig) {
        // After an outage, makes the app retry the login. As the signature is still expired, that leads here again.
        loginManager.isUnreachable = !success && !isRefused;
        reportFailure();
        return false;
      }
      VeskApplication.eventBus.fire(new NewUserSigEvent(userSig));
      imContext.userSig = userSig;
      const isSignedIn = await UserSignature.signIn();
      UserSignature.isHopeless = !isSignedIn;
      if (loginManager.hasExpired) reportFailure();
      return isSignedIn;
    } finally {
      UserSignature.isRenewing = false;
    }
  }
}

const reportFailure = () => VeskApplication.eventBus.fire(new SyncServerEvent(SyncStatus.failed));
