import { VeskApplication } from '@/vesk_base/vesk_application';

import { Global } from '../config/global';
import { GoLoginEvent } from '../event/login/session_events';

/** Does what takes a signed-in user. A visitor is asked to sign in, and nothing else happens. */
export function whenSignedIn(action: () => unknown) {
  if (Global.isLoginUserAccount()) action();
  else VeskApplication.eventBus.fire(new GoLoginEvent());
}
