import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { VeskRouter } from '@/vesk_base/router/vesk_router';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { webRoutes } from './routes';
import type { VeskWebViewConfig } from './vesk_web_view_config';
import { hasWebModule, setWebModule, type WebModule } from './web_module';

/** Opens the app's web pages. */
export class VeskWebView {
  /** Only the first call has an effect. */
  static init(module: WebModule) {
    if (hasWebModule()) return;
    setWebModule(module);
    VeskRouter.define(webRoutes);
  }

  /** Resolves with the page's result when it is closed. */
  static enter<T = unknown>(config: VeskWebViewConfig): Promise<T | null | false> {
    if (!hasWebModule()) {
      ToastUtil.showNegativeToast('请初始化网页组件后再试！');
      return Promise.resolve(false);
    }
    config.url = withMarker(config.url.trim());
    return NavigatorUtils.push('/webview/home', { params: config }) as Promise<T | null>;
  }
}

/** Adds `native=true`, which tells the page that it runs inside the app, to the query before the last "#". */
export function withMarker(url: string): string {
  const end = url.includes('#') ? url.lastIndexOf('#') : url.length;
  const address = url.slice(0, end);
  return `${address}${address.includes('?') ? '&' : '?'}native=true${url.slice(end)}`;
}
