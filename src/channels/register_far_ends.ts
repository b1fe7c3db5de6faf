import { Platform } from 'react-native';

import { type FarEnd, registerFarEnd } from '@/platform/native/channel';

import { appUpdate } from './app_update';
import { audioFocus } from './audio_focus';
import { camera } from './camera/camera';
import { captcha } from './captcha';
import { easyIm } from './easy_im/easy_im';
import { jpush } from './jpush';
import { listener } from './listener';
import { locationService } from './location_service';
import { nativeErrors } from './native_errors';
import { makerPush, phoneMaker } from './push';
import { qq } from './social/qq';
import { weChat } from './social/wechat';
import { weibo } from './social/weibo';
import { trtc } from './trtc/trtc';
import { uniqueCode } from './unique_code';
import { webClear } from './web_clear';
import { ztLogin } from './zt_login';

type Addresses = Record<'imUrl' | 'rtcUrl' | 'captchaUrl' | 'loginUrl' | 'weChatUrl' | 'cameraUrl', string>;

/** What the phone itself answers, and services that are only told things. */
const ownFarEnds = (): Record<string, FarEnd> => ({
  unique_code: uniqueCode(),
  'com.terravo.uploader': nativeErrors(),
  growing_io: listener(),
  crash_reporter: listener(),
  audio_manager: audioFocus(),
  app_update: appUpdate(),
  location_service_check: locationService(),
  vesk_webview_clear: webClear(),
  vesk_push: phoneMaker(),
});

/** What the sandbox stands in for. */
const playedFarEnds = ({
  imUrl,
  rtcUrl,
  captchaUrl,
  loginUrl,
  weChatUrl,
  cameraUrl,
}: Addresses): Record<string, FarEnd> => ({
  'com.terravo.wechat': weChat(weChatUrl),
  'com.terravo.qq': qq(),
  'com.terravo.weibo': weibo(),
  'com.zentro.mcp.plugin/ZLoginPlugin': ztLogin(loginUrl),
  ezviz_plugin: camera(cameraUrl),
  captcha: captcha(captchaUrl),
  easy_im: easyIm(imUrl),
  trtc_plugin: trtc(rtcUrl),
  jpush: jpush(),
  vesk_push_hw: makerPush({ read: 'getToken', unregister: 'deleteToken' }),
  vesk_push_xm: makerPush({ read: 'getXmRegId', unregister: 'unInit' }),
  vesk_push_oppo: makerPush({ read: 'getOppoRegId', unregister: 'unInit' }),
  vesk_push_vivo: makerPush({ read: 'getVivoRid', unregister: 'unInit' }),
  vesk_push_meizu: makerPush({ read: 'getMeizuRegId', unregister: 'unInit' }),
});

/**
 * Those that the first page does without. A build for phones that names no sandbox is for real users: an SDK that it
 * lacks has to fail there, and not to show a payment that never was.
 */
export function registerFarEnds(addresses: Addresses) {
  const isPlayed = Platform.OS === 'web' || !!process.env.EXPO_PUBLIC_SANDBOX;
  const farEnds = { ...ownFarEnds(), ...(isPlayed && playedFarEnds(addresses)) };
  for (const [channel, farEnd] of Object.entries(farEnds)) registerFarEnd(channel, farEnd);
}
