import type { ChannelHandler } from '@/platform/native/channel';

import { camera } from './camera/camera';
import { captcha } from './captcha';
import { easyIm } from './easy_im/easy_im';
import { jpush } from './jpush';
import { makerPush } from './push';
import { qq } from './social/qq';
import { weChat } from './social/wechat';
import { weibo } from './social/weibo';
import { trtc } from './trtc/trtc';
import { ztLogin } from './zt_login';

export type SdkAddresses = Record<
  'imUrl' | 'rtcUrl' | 'captchaUrl' | 'loginUrl' | 'weChatUrl' | 'cameraUrl',
  string
>;

/** Fakes of the vendors' SDKs, which talk to the sandbox, by channel. */
export const fakeSdks = (addresses: SdkAddresses): Record<string, ChannelHandler> => ({
  'com.terravo.wechat': weChat(addresses.weChatUrl),
  'com.terravo.qq': qq(),
  'com.terravo.weibo': weibo(),
  'com.zentro.mcp.plugin/ZLoginPlugin': ztLogin(addresses.loginUrl),
  ezviz_plugin: camera(addresses.cameraUrl),
  captcha: captcha(addresses.captchaUrl),
  easy_im: easyIm(addresses.imUrl),
  trtc_plugin: trtc(addresses.rtcUrl),
  jpush: jpush(),
  vesk_push_hw: makerPush({ read: 'getToken', unregister: 'deleteToken' }),
  vesk_push_xm: makerPush({ read: 'getXmRegId', unregister: 'unInit' }),
  vesk_push_oppo: makerPush({ read: 'getOppoRegId', unregister: 'unInit' }),
  vesk_push_vivo: makerPush({ read: 'getVivoRid', unregister: 'unInit' }),
  vesk_push_meizu: makerPush({ read: 'getMeizuRegId', unregister: 'unInit' }),
});
