import { device } from '@/platform/device/device';
import { LogUtil } from '@/platform/log_util';
import { ZTLoginPlugin } from '@/zt_login_plugin/zt_login_plugin';

import { isProduction, settings } from '../config/settings';

const VERSION = '1.3.4';

/** The sign-in SDK, set up for this app and its environment. */
export class LoginManager {
  private static isSetUp = false;

  /** Comes before all other calls, and once. The SDK takes them in their order, so nobody waits for it. */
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

/** The pages of the agreement can ask for a sign-in before the SDKs have started. */
function setUp<T>(call: () => T) {
  return () => {
    LoginManager.initEnviriment();
    return call();
  };
}
