import { launcher } from '@/platform/app/launcher';
import { LogUtil } from '@/platform/log_util';
import type { WebError, WebHostHandle } from '@/platform/web/web_host_types';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

/** Above this progress the loading view disappears. */
const MOSTLY_LOADED = 0.75;

const PAYMENT_APPS = /^(weixin|alipays?):\/\//;

interface PayReferrer {
  host: string;
  referrer: string;
}

/** A web page's title, progress and errors, and the rules for which addresses it may load. */
export class WebPageViewModel extends ViewStateModel {
  title: string;
  isLoading = true;
  /** True from a retry until the page begins to load. The loading view then hides Android's own error page. */
  isRetrying = false;
  progress = 0;
  hasNoNet = false;
  /** The last load has failed, for any reason. The app shows its own error page only for `hasNoNet`. */
  hasFailed = false;
  /** True for a page of another host: it has no button that closes the app's page. */
  isForeign = false;
  canGoBack = false;
  barColor = AppColors.white;

  private readonly payUrls = new Set<string>();

  constructor(
    title: string,
    private readonly host: () => WebHostHandle | null,
    private readonly payReferrer?: PayReferrer,
  ) {
    super();
    this.title = title;
  }

  /** Allows only web pages. Payment apps are opened outside of the app, other addresses are ignored. */
  shouldLoad(url: string): boolean {
    if (PAYMENT_APPS.test(url)) {
      launcher.open(url).catch(error => LogUtil.v(error));
      return false;
    }
    const address = parseWebAddress(url);
    if (!address) return false;
    const { payReferrer } = this;
    const isPayment = !!payReferrer && [address.host, address.hostname].includes(payReferrer.host);
    if (!isPayment || this.payUrls.has(url)) return true;
    // Loads the page again with the referrer that it requires.
    this.payUrls.add(url);
    this.host()?.load(url, { Referer: payReferrer.referrer });
    return false;
  }

  /** True while the web page has no working back button of its own. */
  get needsWayBack() {
    return this.isLoading || this.hasFailed || this.isForeign;
  }

  pageStarted() {
    this.isRetrying = false;
    this.notifyListeners({ refreshVM: false });
  }

  pageFinished({ isForeign = false } = {}) {
    this.hasFailed = false;
    this.isForeign = isForeign;
    this.canGoBack = this.host()?.canGoBack() ?? false;
    this.notifyListeners();
  }

  /** Sets the title, unless it is an address: the web view reports that for pages without a title. */
  setTitle(title: string) {
    const bare = title.replaceAll('"', '');
    if (!bare || bare.includes('http') || bare === this.title) return;
    this.title = bare;
    this.notifyListeners();
  }

  /** Renders only the views that show the progress. */
  updateProgress(progress: number) {
    if (progress > MOSTLY_LOADED) this.isLoading = false;
    this.progress = progress;
    this.notifyListeners({ refreshVM: false });
  }

  /** Updates `canGoBack`, except after a failed load. */
  followHistory() {
    const canGoBack = this.host()?.canGoBack() ?? false;
    if (this.hasFailed || canGoBack === this.canGoBack) return;
    this.canGoBack = canGoBack;
    this.notifyListeners();
  }

  retry() {
    this.isLoading = this.isRetrying = true;
    this.switchWebStatus({ hasNoNet: false });
    this.host()?.reload();
  }

  webOccurAnError(error: WebError) {
    this.hasFailed = true;
    this.switchWebStatus({ hasNoNet: this.hasNoNet || error !== 'other' });
  }

  switchWebStatus({ hasNoNet }: { hasNoNet: boolean }) {
    this.hasNoNet = hasNoNet;
    this.notifyListeners();
  }

  setBarColor(color: string) {
    this.barColor = color;
    this.notifyListeners();
  }
}

export const isWebAddress = (url: string) => parseWebAddress(url) !== null;

function parseWebAddress(url: string): URL | null {
  try {
    return /^https?:\/\//i.test(url) ? new URL(url) : null;
  } catch {
    return null;
  }
}

/** Masks the session in an address for the log. */
export const withoutToken = (url: string) => url.replace(/([?&#]token=)[^&#]*/gi, '$1***');
