import { settings } from '../config/settings';
import { ShareUtil } from '../utils/share/share_util';
import { CrashReporter } from './crash_reporter';
import { LoginManager } from './login_manager';

let hasStarted = false;

/** These SDKs read the phone as soon as they start, and stores refuse an app that lets them before its user consents. */
export function startOutsideSdks() {
  if (hasStarted) return;
  hasStarted = true;
  CrashReporter.init(settings.crashReporter);
  LoginManager.initEnviriment();
  void ShareUtil.instance.register();
}
