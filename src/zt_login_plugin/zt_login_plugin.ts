import { device } from '@/platform/device/device';
import { hearing } from '@/platform/media/sound/hearing';
import { MethodChannel } from '@/platform/native/channel';

import { ZTMLoginInfo } from './ztm_login_info';

interface ZLoginSDKBaseConfig {
  /** Names the product, its version, the platform and the store. */
  ctx: string;
  userAgentName: string;
  userAgentVersion: string;
  userAgentBigVersion: string;
  isProductEnv: boolean;
}

interface ZLoginCustomConfiguration {
  /** Whether accounts of other services may sign in. */
  isEnableThirdLogin?: boolean;
  isShowZentroAccountTips: boolean;
  loginAppID?: string;
  certAssetPath: string;
}

const channel = new MethodChannel('com.zentro.mcp.plugin/ZLoginPlugin');

/**
 * Where the platform's other apps keep a packaged file. This one has it elsewhere: an iPhone as `assets/` and this path in the
 * app's bundle, Android among its raw resources, with "_" in the place of "/". The SDK's module has to look there.
 */
const nativePath = (path: string) =>
  `${device.osType === 'ios' ? '/Frameworks/App.framework/' : ''}assets/${path}`;

/** The maker's sign-in SDK. A failure is the caller's to handle. */
export class ZTLoginPlugin {
  static async initEnviriment(base: ZLoginSDKBaseConfig, custom: ZLoginCustomConfiguration): Promise<void> {
    const { ctx, userAgentName, userAgentVersion, userAgentBigVersion, isProductEnv } = base;
    await channel.invoke('initEnviriment', {
      ctx,
      userAgentName,
      userAgentVersion,
      userAgentBigVersion,
      universalLinkWeiChat: null,
      universalLinkQQ: null,
      qqAppid: null,
      weixinAppid: null,
      isProductEnv,
      isEnableThirdLogin: custom.isEnableThirdLogin ?? true,
      isOpenPhoneMessageLogin: true,
      isOpenUserNameLogin: true,
      isOpenRegister: true,
      isShowZentroAccountTips: custom.isShowZentroAccountTips,
      loginAppID: custom.loginAppID ?? '',
      loginCertPath: nativePath(custom.certAssetPath),
      invokeFrom: '',
    });
  }

  /**
   * Whether a kept sign-in came back without the user seeing anything. A "no" signs her out, and what she has not sent is lost:
   * while its server cannot be asked, as during a restart, the SDK's module has to reject.
   */
  static autoLogin = () => channel.invoke<boolean | null>('autoLogin');

  /** Shows the SDK's own pages; whether the user has signed in there. */
  static login = () => hearing.below(channel.invoke<boolean | null>('login'));

  static async getLoginInfo(): Promise<ZTMLoginInfo | null> {
    const info = await channel.invoke<object | null>('getLoginInfo');
    return info && ZTMLoginInfo.fromJson({ isLogined: false, ...info });
  }

  static logOut = () => channel.invoke<boolean | null>('logOut');
}
