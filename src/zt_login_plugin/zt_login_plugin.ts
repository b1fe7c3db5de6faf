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
  /** Whether users may sign in with accounts of other services. */
  isEnableThirdLogin?: boolean;
  isShowZentroAccountTips: boolean;
  loginAppID?: string;
  certAssetPath: string;
}

const channel = new MethodChannel('com.zentro.mcp.plugin/ZLoginPlugin');

/**
 * The file's path in the platform's other apps. In this app the SDK's module has to look elsewhere: on iOS in the
 * bundle, under `assets/` and this path; on Android in the raw resources, with "_" instead of "/".
 */
const nativePath = (path: string) =>
  `${device.osType === 'ios' ? '/Frameworks/App.framework/' : ''}assets/${path}`;

/** Zentro's sign-in SDK. Callers handle rejections. */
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
   * Restores the stored session without any UI. After false, the app logs the user out, and unsent messages are lost.
   * So while the SDK's server is unreachable, its module must reject instead.
   */
  static autoLogin = () => channel.invoke<boolean | null>('autoLogin');

  /** Opens the SDK's own pages. True once the user has signed in there. */
  static login = () => hearing.below(channel.invoke<boolean | null>('login'));

  static async getLoginInfo(): Promise<ZTMLoginInfo | null> {
    const info = await channel.invoke<object | null>('getLoginInfo');
    return info && ZTMLoginInfo.fromJson({ isLogined: false, ...info });
  }

  static logOut = () => channel.invoke<boolean | null>('logOut');
}
