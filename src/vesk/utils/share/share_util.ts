/*
 * Sends a web page to WeChat, QQ or Weibo and turns the app's answer into one common kind of
 * response. Sending and answering are separate: `share` hands the page over and waits, and the
 * answer arrives later through the listeners that `init` sets up, so `init` has to run before the
 * first share. Answers and sending errors both end in `report`, which broadcasts them and
 * completes the waiting share if it belongs to the same app. At most one share is waiting at a
 * time, whatever the app.
 */
import { Emitter, type Unsubscribe } from '@/platform/emitter';
import { LogUtil } from '@/platform/log_util';
import { QQ } from '@/social_sdk/qq';
import { WeChat } from '@/social_sdk/wechat';
import { Weibo } from '@/social_sdk/weibo';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { settings } from '../../config/settings';

export enum SharePlatform {
  /** A chat. */
  wechatSession = 'SharePlatform.wechatSession',
  /** The user's moments. */
  wechatTimeLine = 'SharePlatform.wechatTimeLine',
  qq = 'SharePlatform.qq',
  qZone = 'SharePlatform.qZone',
  sina = 'SharePlatform.sina',
}

export enum ShareResponseType {
  success = 'ShareResponseType.success',
  cancel = 'ShareResponseType.cancel',
  fail = 'ShareResponseType.fail',
}

interface ShareResponseEntity {
  type: ShareResponseType;
  message: string;
}

export interface ShareWebEntity {
  url: string;
  /** The address of a picture. */
  thumb: string;
  title: string;
  description: string | null;
}

interface ShareApp {
  name: string;
  isInstalled(): Promise<boolean>;
}

const WECHAT: ShareApp = { name: '微信', isInstalled: WeChat.isInstalled };
const TENCENT: ShareApp = { name: 'QQ', isInstalled: QQ.isInstalled };
const WEIBO: ShareApp = { name: '微博', isInstalled: Weibo.isInstalled };

/**
 * Platforms of the same app must point to the same object, since `report` compares apps by
 * identity. The `Record` type makes the compiler ask for an entry when a platform is added.
 */
const APPS: Record<SharePlatform, ShareApp> = {
  [SharePlatform.wechatSession]: WECHAT,
  [SharePlatform.wechatTimeLine]: WECHAT,
  [SharePlatform.qq]: TENCENT,
  [SharePlatform.qZone]: TENCENT,
  [SharePlatform.sina]: WEIBO,
};

const { success, cancel, fail } = ShareResponseType;

/** Shares web pages through other apps on the user's phone. */
export class ShareUtil {
  static readonly instance = new ShareUtil();

  /** Emits the result of each share. */
  readonly shareMsgResp = new Emitter<ShareResponseEntity>();

  private subscriptions: Unsubscribe[] = [];
  /**
   * The share that waits for a result, with the function that resolves its promise.
   */
  private pending: { app: ShareApp; complete: (response: ShareResponseEntity) => void } | null = null;

  /** Starts listening to the other apps. Idempotent. */
  init() {
    // A filled list shows that the listeners are in place.
    if (this.subscriptions.length) return;
    this.subscriptions = [
      WeChat.listen(({ kind, code, text }) => {
        // The same listener also delivers other results, such as payments, which must not complete
        // a share.
        if (kind === 'share') this.report(WECHAT, code === 0 ? success : fail, text);
      }),
      QQ.listen(({ code, text }) => this.report(TENCENT, code === 0 ? success : fail, text)),
      Weibo.listen(({ code, text }) => {
        // Success and cancelling get fixed messages, so Weibo's text is used only for other codes:
        // -8 with '网络异常' becomes a failure with that message.
        if (code === 0) this.report(WEIBO, success, '分享成功');
        else if (code === -1) this.report(WEIBO, cancel, '分享取消');
        else this.report(WEIBO, fail, text);
      }),
    ];
  }

  /** Registers this app with the other apps' SDKs. */
  async register() {
    const { wechatAppId, qqAppId, weiboAppKey, universalLink } = settings.share;
    // The three registrations run side by side. A rejection is logged and not passed on, so
    // callers can't tell from the promise whether it worked.
    await Promise.all([
      WeChat.register(wechatAppId, universalLink),
      QQ.register(qqAppId, universalLink),
      Weibo.register(weiboAppKey, universalLink),
    ]).catch(error => LogUtil.e(error));
  }

  reset() {
    // `splice(0)` empties the list while it returns the old entries, so a later `init` subscribes
    // again.
    for (const stop of this.subscriptions.splice(0)) stop();
    this.shareMsgResp.clear();
    this.pending = null;
  }

  /**
   * Opens the other app to share a page. Resolves to that app's next result, or to null if the app is not installed. A
   * new share replaces one that is still waiting for its result.
   */
  async share(platform: SharePlatform, share: ShareWebEntity): Promise<ShareResponseEntity | null> {
    const app = APPS[platform];
    if (!(await app.isInstalled().catch(error => LogUtil.e(error)))) {
      ToastUtil.show(`${app.name}未安装`);
      return null;
    }
    // The waiting share is stored before anything is sent, so that even an immediate answer or
    // error finds it.
    const response = new Promise<ShareResponseEntity>(complete => (this.pending = { app, complete }));
    // Not awaited, because the result comes from the app's event and not from this call. As `send`
    // is async, errors thrown inside it also arrive here as rejections.
    send(platform, share).catch(error => {
      LogUtil.e(error);
      this.report(app, fail, '');
    });
    return response;
  }

  private report(app: ShareApp, type: ShareResponseType, message: string | null) {
    const response = { type, message: message ?? '' };
    this.shareMsgResp.emit(response);
    // Results of an app that no share is waiting for are broadcast only. A result doesn't say
    // which scene it is for, so a WeChat chat and the moments are treated alike here.
    if (this.pending?.app !== app) return;
    this.pending.complete(response);
    this.pending = null;
  }
}

async function send(platform: SharePlatform, { url, thumb, title, description }: ShareWebEntity) {
  const imageUrl = /^https?:/.test(thumb) ? thumb : null;
  switch (platform) {
    case SharePlatform.wechatSession:
    case SharePlatform.wechatTimeLine: {
      const scene = platform === SharePlatform.wechatSession ? 'session' : 'timeline';
      return WeChat.shareWeb({ url, title, description: description ?? url, thumbnail: thumb, scene });
    }
    case SharePlatform.qq: {
      const summary = description ?? '';
      return QQ.shareWeb({ scene: 'chat', title, summary, imageUrl, targetUrl: url, appName: 'Terravo' });
    }
    case SharePlatform.qZone:
      // The zone gets no summary, so the description is not used here.
      return QQ.shareWeb({ scene: 'zone', title, imageUrl, targetUrl: url });
    case SharePlatform.sina:
      // Weibo gets one line of text, with the address inside it and no picture.
      return Weibo.shareText(`${title}-${description ?? ''} ${url} 想要了解更多，欢迎来到@Terravo`);
  }
}
