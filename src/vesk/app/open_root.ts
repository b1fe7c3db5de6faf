import type { Unsubscribe } from '@/platform/emitter';
import { LogUtil } from '@/platform/log_util';
import { limitVideoCache } from '@/platform/media/video_cache';
import type { RouteTransition } from '@/vesk_base/router/app_route';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { NextPageEvent } from '@/vesk_webview/event/web_events';

import { Global, PrivacyAgreementStatus } from '../config/global';
import { PaymentBinding } from '../pages/root_binding/payment_binding';
import { SessionBinding } from '../pages/root_binding/session_binding';
import { loadFont } from '../res/load_font';
import { openWebPage } from '../utils/open_web_page';
import { Application } from './application';
import { holdIm, startIm } from './im_session';
import { startOutsideSdks } from './outside_sdks';
import { PushUtil } from './push_util';
import { SignIn } from './sign_in';

const session = new SessionBinding();
let stopListening: Unsubscribe = () => {};
/** The user whose cached feed is pre-rendered beneath the splash. */
let drawnFor: number | null = null;

/** Handles the session, WeChat's replies and links in web pages until the root page takes over. */
export function watchSession() {
  holdIm();
  session.start();
  stopListening = VeskApplication.eventBus.on(NextPageEvent, page => void openWebPage(page));
  PaymentBinding.awaitWeChat();
  if (Global.isAgreePrivacyAgreement() === PrivacyAgreementStatus.none) startOutsideSdks();
  SignIn.restored = SignIn.restore();
}

/** Pre-renders the three tabs beneath the splash. Only call this after the user has consented. */
export async function drawRootAhead() {
  // On phones, a text that is drawn before its font has loaded keeps the fallback font.
  await loadFont();
  if (NavigatorUtils.match('/root', () => true)) return;
  limitVideoCache().catch(LogUtil.e);
  drawnFor = Global.getUserId();
  NavigatorUtils.drawAhead('/root', { transition: 'fadeIn' });
}

/** Opens the three tabs. Only call this after the user has consented. */
export async function openRoot({ transition = 'fadeIn' }: { transition?: RouteTransition } = {}) {
  // Opening the root page closes all dialogs. If there is one about the session, wait until the user has read it.
  await session.read;
  performance.mark('root opens');
  if (drawnFor !== Global.getUserId()) VeskApplication.routeObserver.setAhead(null);
  session.dispose();
  stopListening();
  startOutsideSdks();
  PushUtil.init();
  void startIm().catch(error => LogUtil.e(error));
  // Fires `LoginSuccessEvent` before the root page listens, since that page loads the same data by itself.
  Application.start();
  void NavigatorUtils.push('/root', { transition, clearStack: true });
}
