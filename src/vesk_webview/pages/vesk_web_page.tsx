import { createRef, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { appLife } from '@/platform/app/app_life';
import { clipboard } from '@/platform/device/clipboard';
import { keyboard } from '@/platform/input/keyboard';
import { LogUtil } from '@/platform/log_util';
import { hearing } from '@/platform/media/sound/hearing';
import { safeArea } from '@/platform/view/safe_area';
import { StatusBar } from '@/platform/view/status_bar';
import { LEAVE_FULL_SCREEN, restSounds } from '@/platform/web/page_scripts';
import { WebHost } from '@/platform/web/web_host';
import type { AppRoute } from '@/vesk_base/router/app_route';
import { doubleTaps } from '@/vesk_base/router/double_taps';
import { realText } from '@/vesk_base/utils/real_text';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { BackGuard } from '@/vesk_base/widgets/back_guard';
import { BaseState } from '@/vesk_base/widgets/base_state';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';

import { answerOf } from '../bridge/answers';
import { callWithText } from '../bridge/calls';
import { Payload } from '../bridge/payload';
import { CHANNELS, OPENERS, OWN_PAGES_ONLY, type PageChannel, REQUESTS } from '../bridge/requests';
import { BackEvent } from '../event/web_events';
import type { VeskWebViewConfig } from '../vesk_web_view_config';
import { webModule } from '../web_module';
import { colorFromHex } from './color_from_hex';
import { PanoramaOverlays } from './panorama/panorama_overlays';
import { PanoramaViewModel } from './panorama/panorama_view_model';
import { isWebAddress, WebPageViewModel, withoutToken } from './web_page_view_model';
import { WebErrorView, WebLoadingView, WebProgressBar, WebTopBar, WebWayBack } from './web_page_views';

/** Milliseconds between the submission of a questionnaire and the closing of its page. */
const THANKS_TIME = 1000;

/** In the URL of pages that only redirect. Going back to one would redirect again, so the app's page closes instead. */
const REDIRECT = '/static/redirect';

interface Props {
  webConfig: VeskWebViewConfig;
  /** True inside another page of the app, whose title bar is above: then this one has no bar and no back button. */
  isEmbedded?: boolean;
}

/** A web page, and the app's half of the bridge to it. */
export class VeskWebPage extends BaseState<Props> {
  private readonly host = createRef<WebHost>();
  private readonly model = new WebPageViewModel(
    this.props.webConfig.title ?? '',
    () => this.host.current,
    webModule().payReferrer,
  );
  private readonly panorama = this.props.webConfig.isPanorama
    ? new PanoramaViewModel(this.props.webConfig, script => this.host.current?.run(script))
    : null;
  private keyboardHeight = 0;
  private backPressedBefore = false;
  /** True while the web page's sounds are paused: it is covered, a call is running, or the app is in the background. */
  private isResting = false;
  private thanks?: ReturnType<typeof setTimeout>;
  /** The page below, set when this one closes: a web page may close itself, and then open the next page from there. */
  private revealed?: AppRoute;

  override initState() {
    if (this.route) doubleTaps.guard(this.route);
    this.on(Object, event => this.answer(event));
    this.addStop(keyboard.listen(height => this.reportKeyboard(height)));
    this.addStop(hearing.addListener(() => this.followHearing()));
  }

  override didChangeAppLifecycleState() {
    this.followHearing();
    // Closes a submitted questionnaire at once: its timer would stop in the background.
    if (this.thanks && appLife.state === 'paused') this.close();
  }

  /** Also takes the focus from the web page's field: phones only close the keyboard for the app's own fields. */
  override closeKeyboard() {
    super.closeKeyboard();
    this.host.current?.run('document.activeElement&&document.activeElement.blur();');
  }

  override didPushNext() {
    super.didPushNext();
    this.closeKeyboard();
    this.host.current?.run(LEAVE_FULL_SCREEN);
  }

  override didPop() {
    super.didPop();
    this.revealed = VeskApplication.routeObserver.page;
    this.closeKeyboard();
  }

  private followHearing() {
    const rests = appLife.state === 'paused' || !hearing.isHeard(this.route ?? hearing.here);
    if (rests === this.isResting) return;
    this.isResting = rests;
    this.host.current?.run(restSounds(rests));
  }

  override dispose() {
    clearTimeout(this.thanks);
    super.dispose();
  }

  // From the web page to the app.

  private readonly onMessage = (channel: string, text: string, origin: string) => {
    const isOwn = webModule().ownOrigins.includes(origin);
    if (OWN_PAGES_ONLY.has(channel) && !isOwn)
      return LogUtil.e(`VeskWebPage: ${origin} may not call ${channel}`);
    // Only the visible page may open something, or a page that asks in a loop would open hundreds of pages.
    if (OPENERS.has(channel) && this.isHidden) return;
    try {
      const request = REQUESTS[channel];
      if (!request) return this.serve[channel as PageChannel]?.(text);
      const event = request(text, { isOwn });
      // Closes this page only, never the one on top: web pages may ask twice, or too late.
      if (event instanceof BackEvent) this.close();
      if (event) VeskApplication.eventBus.fire(event);
    } catch (error) {
      LogUtil.e(`VeskWebPage Error：${String(error)}`);
    }
  };

  private get isHidden() {
    const page = this.revealed ?? this.route;
    return !!page && VeskApplication.routeObserver.isHidden(page);
  }

  private readonly serve: Record<PageChannel, (message: string) => void> = {
    SubmitSuccess: message => {
      const answerId = new Payload(message).int('answerId');
      ToastUtil.showPositiveToast('调查问券提交成功');
      // Sets the result now: if the user goes back before the page closes by itself, the answers would get lost.
      if (this.route && answerId !== null) this.route.outcome = String(answerId);
      this.thanks ??= setTimeout(() => {
        if (this.route === VeskApplication.routeObserver.belowCalls.at(-1)) this.close();
      }, THANKS_TIME);
    },
    _APP_ACTION_setTopBarColor: message =>
      this.model.setBarColor(colorFromHex(new Payload(message).text('color', 'ffffff'))),
    _APP_ACTION_copyToast: message => void this.copy(message),
    _APP_ACTION_getTopHeight: () => this.sendHeight('_APP_EVENT_onTopHeight', safeArea.top),
    _APP_ACTION_getBottomHeight: () => this.sendHeight('_APP_EVENT_onBottomHeight', safeArea.bottom),
    _APP_ACTION_toast: message => {
      const payload = new Payload(message);
      const toasts = [ToastUtil.show, ToastUtil.showPositiveToast, ToastUtil.showNegativeToast];
      toasts[payload.int('type', 0)]?.(payload.text('text', ''));
    },
    _APP_ACTION_panoEvent: message => this.panorama?.onMessage(message),
    _APP_ACTION_closeKeyboard: () => this.closeKeyboard(),
  };

  private async copy(message: string) {
    try {
      await clipboard.copy(new Payload(message).asText('text'));
      ToastUtil.showPositiveToast('复制成功');
    } catch (error) {
      ToastUtil.showNegativeToast('复制失败');
      LogUtil.e(`VeskWebPage Error：${String(error)}`);
    }
  }

  // From the app to the web page.

  private answer(event: object) {
    const answer = answerOf(event);
    if (answer) this.host.current?.run(answer.script, answer.secret ? webModule().ownOrigins : undefined);
  }

  private sendHeight(name: string, height = 0) {
    this.host.current?.run(callWithText(name, realText(height)));
  }

  /** Web pages are told only when the keyboard opens or closes, not when its height changes in between. */
  private reportKeyboard(height: number) {
    if (height > 0 === this.keyboardHeight > 0) return;
    this.keyboardHeight = height;
    this.sendHeight('_App_ACTION_getKeyboardHeight', height);
  }

  // Navigation.

  private readonly onPageStarted = (url: string) => {
    LogUtil.v(`当前加载开始网页为:${withoutToken(url)}`);
    this.model.pageStarted();
    if (this.backPressedBefore && url.includes(REDIRECT)) this.close();
  };

  private readonly onPageFinished = (url: string) => {
    LogUtil.v(`当前加载完成网页为:${withoutToken(url)}`);
    const isForeign = isWebAddress(url) && !webModule().ownOrigins.includes(new URL(url).origin);
    this.model.pageFinished({ isForeign });
  };

  /** Goes back in the web page's history. True when there is none, so that the app's page may close. */
  private readonly backPressed = (): boolean => {
    this.backPressedBefore = true;
    const host = this.host.current;
    if (host?.canGoBack()) {
      this.model.switchWebStatus({ hasNoNet: false });
      host.goBack();
      return false;
    }
    host?.clearCache();
    return true;
  };

  private readonly onBack = () => {
    this.closeKeyboard();
    if (this.backPressed()) this.close();
  };

  /** Sets the shop's cookie even if it is "": any page may link to the shop, which may still have an old cookie. */
  private get cookies() {
    const { domain, token = '' } = this.props.webConfig;
    const { apiUrl, shop } = webModule();
    const isSecure = apiUrl.startsWith('https:');
    const sessions = {
      [shop.domain]: shop.session(),
      ...(domain && domain !== shop.domain && { [domain]: token }),
    };
    return Object.entries(sessions).map(([place, value]) => ({
      name: 'SCN',
      value,
      domain: place,
      isSecure,
    }));
  }

  override render(): ReactNode {
    const { appBar, isDarkTheme = true, statusBar, url } = this.props.webConfig;
    const { isEmbedded } = this.props;
    const { model } = this;
    const lacksTitleBar = !isEmbedded && !(appBar && statusBar);
    return (
      <ProviderWidget
        model={model}
        builder={() => (
          // On iOS a swipe closes the page, since the web page's own back button may fail on a bad network. While the
          // web view has a history, it handles the swipe itself.
          <BackGuard onWillPop={this.backPressed} letsSwipe={!model.canGoBack && !this.panorama}>
            <View style={styles.page}>
              {statusBar && !isEmbedded ? (
                <WebTopBar model={model} full={appBar} onBack={this.onBack} onClose={() => this.close()} />
              ) : (
                <StatusBar barStyle={isDarkTheme ? 'dark-content' : 'light-content'} />
              )}
              <View style={styles.page}>
                {isWebAddress(url) && (
                  <WebHost
                    ref={this.host}
                    url={url}
                    page={this.route}
                    userAgent="terravo"
                    channels={CHANNELS}
                    cookies={this.cookies}
                    onMessage={this.onMessage}
                    shouldLoad={it => model.shouldLoad(it)}
                    onPageStarted={this.onPageStarted}
                    onPageFinished={this.onPageFinished}
                    onHistory={() => model.followHistory()}
                    onTitle={it => model.setTitle(it)}
                    onProgress={it => model.updateProgress(it)}
                    onError={it => model.webOccurAnError(it)}
                  />
                )}
                <WebLoadingView model={model} />
                <WebProgressBar model={model} />
                {this.panorama && <PanoramaOverlays model={this.panorama} onBack={() => this.close()} />}
                {!this.panorama && lacksTitleBar && (
                  <WebWayBack model={model} under={statusBar ? 0 : safeArea.top} onBack={this.onBack} />
                )}
                {(model.hasNoNet || !isWebAddress(url)) && (
                  <WebErrorView
                    model={model}
                    withTitleBar={lacksTitleBar}
                    onBack={this.onBack}
                    onRetry={() => model.retry()}
                  />
                )}
              </View>
            </View>
          </BackGuard>
        )}
      />
    );
  }
}

const styles = StyleSheet.create({ page: { flex: 1 } });
