import { VeskApplication } from '@/vesk_base/vesk_application';
import { VeskEventTracker } from '@/vesk_gio/vesk_event_tracker';

import { Global } from '../config/global';
import { GoLoginEvent } from '../event/login/session_events';

/** Asks a visitor to sign in. With a `source`, the analytics service hears where that was. */
export function askToSignIn(source?: string) {
  VeskApplication.eventBus.fire(new GoLoginEvent());
  if (source) void VeskEventTracker.trackCustomEvent('loginPageView', { loginSource_var: source });
}

/** Does what takes a signed-in user. A visitor is asked to sign in, and nothing else happens. Answers what it answers. */
export function whenSignedIn(action: () => unknown) {
  return Global.isLoginUserAccount() ? action() : askToSignIn();
}
