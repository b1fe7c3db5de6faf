import { ServerUrl } from './server_url';

type Id = string | number;

/**
 * The addresses of the platform's web pages. They never contain the session: a page that needs it gets it as a cookie
 * or through the bridge.
 */
export class HtmlRoute {
  static get h5Url() {
    return ServerUrl.instance.h5Url;
  }

  /** The path of a product's page, relative to `h5Url`. `origin` tells the page where the user found the product. */
  static getProductDetail = (skuId: Id, { origin = '' } = {}) =>
    `goods-details/index.html?sku_id=${skuId}&originType=${encodeURIComponent(origin)}`;

  /** The path of a page with parameters. Leaves out "token", which only tells whether the page needs the session. */
  static getMaterialDetailPage(path: string, { token: _, ...params }: Record<string, unknown>) {
    const address = Object.entries(params).reduce(
      (url, [name, value]) => `${url}${url.includes('?') ? '&' : '?'}${name}=${String(value)}`,
      path,
    );
    return HtmlRoute.h5Url + address;
  }

  static getWorkerQuotationSheet = (quotationId: Id) =>
    `${ServerUrl.instance.newH5Url}app-pages/quotation/detail.html?quotationId=${quotationId}&type=1`;

  static getWorkerOfferH5Page = (id: Id) =>
    `${HtmlRoute.h5Url}construction-quotation/work-building.html?id=${id}&type=1`;

  static getServiceDetailPage(id: Id, serverType: number) {
    const query = `id=${id}&user_type=0&tab_type=0&server_type=${serverType}`;
    return `${HtmlRoute.h5Url}construction-quotation/service-detail/index.html?${query}`;
  }

  static getServiceCommentPage(serveId: Id, type: number) {
    const query = `serveId=${serveId}&type=${type}&native=true`;
    return `${HtmlRoute.h5Url}construction-quotation/server-comment.html?${query}`;
  }

  static getWorkerTypeDetailPage = (id: Id) => `${HtmlRoute.h5Url}worker-type-detail/index.html?id=${id}`;
}
