import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { RouterHandler, VeskRouter } from '@/vesk_base/router/vesk_router';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { VeskWebPage } from './pages/vesk_web_page';
import type { VeskWebViewConfig } from './vesk_web_view_config';

interface WebModule {
  /** The address of the app's API. */
  apiUrl: string;
  /** The hosts, ports included, whose pages may see the session. */
  ownHosts: readonly string[];
  primaryColor: string;
  /** What the merchant has registered with the payment pages of WeChat; without it they refuse. */
  payReferrer?: { host: string; referrer: string };

  onWebGoodsDetailsClick?(goodsId: number, caseId: number, options: { braskId: number }): void;
  onWebShareClick?(caseId: number, title: string, description: string, imageUrl: string, link: string): void;
  onWebShowCommentClick?(caseId: number, commentCount: number): void;
  onWebUserDetailsClick?(userId: number): void;
}

/** The way to every web page of the app. */
export class VeskWebView {
  private static module: WebModule | null = null;

  static get instance(): WebModule {
    if (!VeskWebView.module) throw new Error('VeskWebView.init has not run');
    return VeskWebView.module;
  }

  /** The first call counts. */
  static init(module: WebModule) {
    if (VeskWebView.module) return;
    VeskWebView.module = module;
    VeskRouter.define([
      {
        path: '/webview/home',
        handler: RouterHandler.arguments((config: VeskWebViewConfig) => <VeskWebPage webConfig={config} />),
      },
    ]);
  }

  /** Completes with what the page is closed with. */
  static enter<T = unknown>(config: VeskWebViewConfig): Promise<T | null | false> {
    if (!VeskWebView.module) {
      ToastUtil.showNegativeToast('请初始化网页组件后再试！');
      return Promise.resolve(false);
    }
    config.url = withMarker(config.url);
    return NavigatorUtils.push<T>('/webview/home', { params: config });
  }
}

/** Tells the page that it is shown inside the app. The mark belongs to the query, before the last "#". */
export function withMarker(url: string): string {
  const end = url.includes('#') ? url.lastIndexOf('#') : url.length;
  const address = url.slice(0, end);
  return `${address}${address.includes('?') ? '&' : '?'}native=true${url.slice(end)}`;
}
