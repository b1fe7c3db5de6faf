import type { Unsubscribe } from '@/platform/emitter';
import { LogUtil } from '@/platform/log_util';
import { limitFilmCache } from '@/platform/media/film_cache';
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
/** The user whose stored feed waits beneath the splash. */
let drawnFor: number | null = null;

/** Takes care of the session, and of the consent's web pages, until the root page does. */
export function watchSession() {
  holdIm();
  session.start();
  stopListening = VeskApplication.eventBus.on(NextPageEvent, page => void openWebPage(page));
  PaymentBinding.awaitWeChat();
  if (Global.isAgreePrivacyAgreement() === PrivacyAgreementStatus.none) startOutsideSdks();
  SignIn.restored = SignIn.restore();
}

/** Uses the time in which the splash stands to draw the three tabs beneath it. The user has consented by then. */
export async function drawRootAhead() {
  // On phones a text keeps the font that it was first drawn with.
  await loadFont();
  if (NavigatorUtils.match('/root', () => true)) return;
  limitFilmCache().catch(LogUtil.e);
  drawnFor = Global.getUserId();
  NavigatorUtils.drawAhead('/root', { transition: 'fadeIn' });
}

/** Opens the three tabs. The user has consented by then. */
export async function openRoot({ transition = 'fadeIn' }: { transition?: RouteTransition } = {}) {
  // A message about the session must not go with the splash.
  await session.read;
  performance.mark('root opens');
  if (drawnFor !== Global.getUserId()) VeskApplication.routeObserver.setAhead(null);
  session.dispose();
  stopListening();
  startOutsideSdks();
  PushUtil.init();
  void startIm().catch(error => LogUtil.e(error));
  // The root page does not listen yet: it loads by itself what a sign-in makes others load.
  Application.start();
  void NavigatorUtils.push('/root', { transition, clearStack: true });
}
