import { settings } from '../config/settings';
import { ShareUtil } from '../utils/share/share_util';
import { CrashReporter } from './crash_reporter';
import { LoginManager } from './login_manager';

let hasStarted = false;

/** These SDKs read device data when they start. App stores reject apps that do so before the user has consented. */
export function startOutsideSdks() {
  if (hasStarted) return;
  hasStarted = true;
  CrashReporter.init(settings.crashReporter);
  LoginManager.initEnviriment();
  void ShareUtil.instance.register();
}
