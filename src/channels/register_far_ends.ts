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

/** Those that the first page does without. */
export function registerFarEnds({ imUrl, rtcUrl, captchaUrl, loginUrl, weChatUrl, cameraUrl }: Addresses) {
  const farEnds: Record<string, FarEnd> = {
    'com.terravo.wechat': weChat(weChatUrl),
    'com.terravo.qq': qq(),
    'com.terravo.weibo': weibo(),
    'com.zentro.mcp.plugin/ZLoginPlugin': ztLogin(loginUrl),
    unique_code: uniqueCode(),
    'com.terravo.uploader': nativeErrors(),
    growing_io: listener(),
    crash_reporter: listener(),
    ezviz_plugin: camera(cameraUrl),
    captcha: captcha(captchaUrl),
    audio_manager: audioFocus(),
    app_update: appUpdate(),
    location_service_check: locationService(),
    vesk_webview_clear: webClear(),
    easy_im: easyIm(imUrl),
    trtc_plugin: trtc(rtcUrl),
    jpush: jpush(),
    vesk_push: phoneMaker(),
    vesk_push_hw: makerPush({ read: 'getToken', unregister: 'deleteToken' }),
    vesk_push_xm: makerPush({ read: 'getXmRegId', unregister: 'unInit' }),
    vesk_push_oppo: makerPush({ read: 'getOppoRegId', unregister: 'unInit' }),
    vesk_push_vivo: makerPush({ read: 'getVivoRid', unregister: 'unInit' }),
    vesk_push_meizu: makerPush({ read: 'getMeizuRegId', unregister: 'unInit' }),
  };
  for (const [channel, farEnd] of Object.entries(farEnds)) registerFarEnd(channel, farEnd);
}
