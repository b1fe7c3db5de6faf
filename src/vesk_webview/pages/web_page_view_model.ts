import { launcher } from '@/platform/app/launcher';
import { LogUtil } from '@/platform/log_util';
import type { WebError, WebHostHandle } from '@/platform/web/web_host_types';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

/** From this share on a page has enough to show. */
const MOSTLY_LOADED = 0.75;

const PAYMENT_APPS = /^(weixin|alipays?):\/\//;

interface PayReferrer {
  host: string;
  referrer: string;
}

/** What a web page shows around its content, and where it may go. */
export class WebPageViewModel extends ViewStateModel {
  title: string;
  isLoading = true;
  /** It is asked for again. Until it begins, Android's own words on the failure are hidden. */
  isRetrying = false;
  progress = 0;
  hasNoNet = false;
  /** The page has failed in a way that the web view itself shows, if at all. */
  hasFailed = false;
  /** Another host's page, which knows nothing of the app. */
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

  /** Only web pages show inside; payment apps open beside the app, everything else is dropped. */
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
    this.payUrls.add(url);
    this.host()?.load(url, { Referer: payReferrer.referrer });
    return false;
  }

  /** Whether the page that shows cannot offer a way back itself. */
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

  /** Pages without a title report their address; that is none. */
  setTitle(title: string) {
    const bare = title.replaceAll('"', '');
    if (!bare || bare.includes('http') || bare === this.title) return;
    this.title = bare;
    this.notifyListeners();
  }

  /** Only the views that show the progress are drawn anew. */
  updateProgress(progress: number) {
    if (progress > MOSTLY_LOADED) this.isLoading = false;
    this.progress = progress;
    this.notifyListeners({ refreshVM: false });
  }

  /** A page that has failed keeps the way back that it had. */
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

/** Hides the session in an address before it is logged. */
export const withoutToken = (url: string) => url.replace(/([?&#]token=)[^&#]*/gi, '$1***');
