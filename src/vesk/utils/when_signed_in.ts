import { VeskApplication } from '@/vesk_base/vesk_application';
import { VeskEventTracker } from '@/vesk_gio/vesk_event_tracker';

import { Global } from '../config/global';
import { GoLoginEvent } from '../event/login/session_events';

/** Opens the login for a feature that needs an account; `source` names it for analytics. */
export function askToSignIn(source?: string) {
  VeskApplication.eventBus.fire(new GoLoginEvent());
  if (source) void VeskEventTracker.trackCustomEvent('loginPageView', { loginSource_var: source });
}

/** Runs an action that needs an account, and returns its result. For a visitor, opens the login instead. */
export function whenSignedIn(action: () => unknown) {
  return Global.isLoginUserAccount() ? action() : askToSignIn();
}
