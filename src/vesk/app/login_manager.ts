import { device } from '@/platform/device/device';
import { LogUtil } from '@/platform/log_util';
import { ZTLoginPlugin } from '@/zt_login_plugin/zt_login_plugin';

import { isProduction, settings } from '../config/settings';

const VERSION = '1.3.4';

/** The vendor's login SDK, configured for this app and its environment. */
export class LoginManager {
  private static isSetUp = false;

  /** Configures the SDK once, before all other calls. Need not be awaited: the SDK handles its calls in order. */
  static initEnviriment() {
    if (LoginManager.isSetUp) return;
    LoginManager.isSetUp = true;
    const platform = device.osType === 'android' ? 'aPhone' : 'iPhone';
    ZTLoginPlugin.initEnviriment(
      {
        ctx: `app-terravo|ver-v${VERSION}|plt-${platform}|AppStore`,
        userAgentName: 'Terravo',
        userAgentVersion: VERSION,
        userAgentBigVersion: '1',
        isProductEnv: isProduction,
      },
      {
        isEnableThirdLogin: false,
        isShowZentroAccountTips: false,
        loginAppID: settings.login.appId,
        certAssetPath: settings.login.certificate,
      },
    ).catch(error => LogUtil.e(error));
  }

  static autoLogin = setUp(ZTLoginPlugin.autoLogin);
  static login = setUp(ZTLoginPlugin.login);
  static getLoginInfo = setUp(ZTLoginPlugin.getLoginInfo);
  static logOut = setUp(ZTLoginPlugin.logOut);
}

/** Configures the SDK before the call if needed: the consent dialog's web pages may log in before the app does so. */
function setUp<T>(call: () => T) {
  return () => {
    LoginManager.initEnviriment();
    return call();
  };
}
