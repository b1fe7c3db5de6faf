import { device } from '@/platform/device/device';
import { LogUtil } from '@/platform/log_util';
import { ZTLoginPlugin } from '@/zt_login_plugin/zt_login_plugin';

import { isProduction, settings } from '../config/settings';

const VERSION = '1.3.4';

/** The sign-in SDK, set up for this app and its environment. */
export class LoginManager {
  /** Comes before all other calls. The SDK takes them in their order, so nobody waits for it. */
  static initEnviriment() {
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

  static autoLogin = ZTLoginPlugin.autoLogin;
  static login = ZTLoginPlugin.login;
  static getLoginInfo = ZTLoginPlugin.getLoginInfo;
  static logOut = ZTLoginPlugin.logOut;
}
