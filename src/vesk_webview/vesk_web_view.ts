import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { VeskRouter } from '@/vesk_base/router/vesk_router';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { webRoutes } from './routes';
import type { VeskWebViewConfig } from './vesk_web_view_config';
import { hasWebModule, setWebModule, type WebModule } from './web_module';

/** The way to every web page of the app. */
export class VeskWebView {
  /** The first call counts. */
  static init(module: WebModule) {
    if (hasWebModule()) return;
    setWebModule(module);
    VeskRouter.define(webRoutes);
  }

  /** Completes with what the page is closed with. */
  static enter<T = unknown>(config: VeskWebViewConfig): Promise<T | null | false> {
    if (!hasWebModule()) {
      ToastUtil.showNegativeToast('请初始化网页组件后再试！');
      return Promise.resolve(false);
    }
    config.url = withMarker(config.url.trim());
    return NavigatorUtils.push('/webview/home', { params: config }) as Promise<T | null>;
  }
}

/** Tells the page that it is shown inside the app. The mark belongs to the query, before the last "#". */
export function withMarker(url: string): string {
  const end = url.includes('#') ? url.lastIndexOf('#') : url.length;
  const address = url.slice(0, end);
  return `${address}${address.includes('?') ? '&' : '?'}native=true${url.slice(end)}`;
}
