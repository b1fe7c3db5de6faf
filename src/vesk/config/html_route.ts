import { ServerUrl } from './server_url';

/** Addresses of the platform's web pages. */
export class HtmlRoute {
  /** The path of a product's page, below `ServerUrl.h5Url`. */
  static getProductDetail = (skuId: string, { origin = '' } = {}) =>
    `goods-details/index.html?sku_id=${skuId}&originType=${encodeURIComponent(origin)}`;

  /** A page with parameters. "token" says whether the page needs the session, and never goes into an address. */
  static getMaterialDetailPage(path: string, { token: _, ...params }: Record<string, unknown>) {
    const address = Object.entries(params).reduce(
      (url, [name, value]) => `${url}${url.includes('?') ? '&' : '?'}${name}=${String(value)}`,
      path,
    );
    return ServerUrl.instance.h5Url + address;
  }
}
