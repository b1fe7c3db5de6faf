import { VeskWebView } from '@/vesk_webview/vesk_web_view';

import { HtmlRoute } from '../config/html_route';

interface Options {
  /** Tells the web page where the user found the product. */
  origin?: string;
  appBar?: boolean;
  categoryId?: string;
}

export const openProductPage = (skuId: number | string, { origin, ...options }: Options = {}) =>
  void VeskWebView.enter({
    url: HtmlRoute.h5Url + HtmlRoute.getProductDetail(skuId, { origin }),
    appBar: true,
    statusBar: false,
    isDarkTheme: true,
    ...options,
  });
