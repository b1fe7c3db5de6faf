import { VeskApplication } from '@/vesk_base/vesk_application';

import { GetUserSigApi } from './api/conversation_apis';
import { NewUserSigEvent } from './event/channel_event';
import { imContext } from './im_context';
import { VeskIM } from './vesk_im';
import { VeskIMApplication } from './vesk_im_application';

/** The right to enter the message service, which runs out now and then. */
export class UserSignature {
  /** A fresh signature did not help either, so the fault lies elsewhere; the host's next sign-in clears it. */
  static isHopeless = false;
  private static isRenewing = false;

  /** Gets a new signature and signs in with it. */
  static async renew(): Promise<boolean> {
    const { tid } = imContext;
    const isSameUser = VeskIMApplication.instance.watchUser();
    if (!tid || UserSignature.isRenewing || UserSignature.isHopeless) return false;
    UserSignature.isRenewing = true;
    try {
      const userSig = (await new GetUserSigApi().start({ userId: tid })).result?.userSig;
      // Who has logged out meanwhile is not signed in again.
      if (!userSig || !isSameUser()) return false;
      VeskApplication.eventBus.fire(new NewUserSigEvent(userSig));
      imContext.userSig = userSig;
      const isSignedIn = await VeskIM.instance.loginIM();
      UserSignature.isHopeless = !isSignedIn;
      return isSignedIn;
    } finally {
      UserSignature.isRenewing = false;
    }
  }
}
