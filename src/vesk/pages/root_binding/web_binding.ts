import type { Unsubscribe } from '@/platform/emitter';
import { launcher } from '@/platform/launcher';
import { LogUtil } from '@/platform/log_util';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { VeskApplication } from '@/vesk_base/vesk_application';
import {
  BackEvent,
  CallPhoneEvent,
  DeviceAppEvent,
  GetAccessTokenEvent,
  H5NewTokenEvent,
  H5TokenExpiredEvent,
  IsLoginAccountEvent,
  LoginNewTokenEvent,
  NextPageEvent,
  ProductDetailsEvent,
  WebNeedTokenEvent,
} from '@/vesk_webview/event/web_events';

import { SignIn } from '../../app/sign_in';
import { Global } from '../../config/global';
import { TokenExpiredEvent } from '../../event/token_expired_event';
import { openWebPage } from '../../utils/open_web_page';

const STAFF_APP = 'terravo-staff://';

/** Answers what web pages ask of the app, or leads them on. */
export class WebBinding {
  private readonly subscriptions: Unsubscribe[] = [];

  start() {
    const bus = VeskApplication.eventBus;
    this.subscriptions.push(
      bus.on(GetAccessTokenEvent, () => bus.fire(new WebNeedTokenEvent(sessionToken() ?? ''))),
      bus.on(IsLoginAccountEvent, () => {
        const token = sessionToken();
        if (token === null) void SignIn.run();
        else bus.fire(new LoginNewTokenEvent(token));
      }),
      bus.on(H5TokenExpiredEvent, ({ token }) => {
        const current = sessionToken();
        // A page that was refused with the app's own token tells that the session is over.
        if (token && token === current) bus.fire(new TokenExpiredEvent());
        else bus.fire(new H5NewTokenEvent(current));
      }),
      bus.on(NextPageEvent, event => void openWebPage(event)),
      bus.on(ProductDetailsEvent, ({ skuId }) => {
        const webUrl = `goods-details/index.html?sku_id=${encodeURIComponent(skuId)}`;
        void openWebPage({ webUrl, title: null, isDarkTheme: true });
      }),
      bus.on(BackEvent, () => NavigatorUtils.goBack()),
      bus.on(CallPhoneEvent, ({ phone }) => void leaveFor(`tel:${encodeURIComponent(phone)}`)),
      bus.on(DeviceAppEvent, async ({ url }) => {
        const hasStaffApp = await launcher.canOpen(STAFF_APP);
        void leaveFor(hasStaffApp ? STAFF_APP : url);
      }),
    );
  }

  dispose() {
    for (const stop of this.subscriptions.splice(0)) stop();
  }
}

const sessionToken = () => (Global.isLoginUserAccount() ? Global.getLocalUserAccount()!.accessToken : null);

async function leaveFor(url: string) {
  if (await launcher.canOpen(url)) await launcher.open(url).catch(error => LogUtil.v(error));
  else LogUtil.v(`Could not launch ${url}`);
}
