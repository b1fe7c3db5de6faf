import { VeskApplication } from '@/vesk_base/vesk_application';

import { GetUserSigApi } from './api/conversation_apis';
import { NewUserSigEvent } from './event/channel_event';
import { SyncServerEvent, SyncStatus } from './event/conversation_event';
import { imContext } from './im_context';
import { AppImClient } from './utils/im/app_im_client';

/** The right to enter the message service, which runs out now and then. */
export class UserSignature {
  /** A fresh signature did not help either, so the fault lies elsewhere; the host's next sign-in clears it. */
  static isHopeless = false;
  /** Signs in with the signature of `imContext`. */
  static signIn: () => Promise<boolean> = async () => false;
  private static isRenewing = false;

  /** Gets a new signature and signs in with it, unless the user has logged out meanwhile. */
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
        // The host tries an outage again, and its next sign-in leads here once more.
        loginManager.isOutOfReach = !success && !isRefused;
        tellOfFailure();
        return false;
      }
      VeskApplication.eventBus.fire(new NewUserSigEvent(userSig));
      imContext.userSig = userSig;
      const isSignedIn = await UserSignature.signIn();
      UserSignature.isHopeless = !isSignedIn;
      if (loginManager.hasExpired) tellOfFailure();
      return isSignedIn;
    } finally {
      UserSignature.isRenewing = false;
    }
  }
}

const tellOfFailure = () => VeskApplication.eventBus.fire(new SyncServerEvent(SyncStatus.failed));
