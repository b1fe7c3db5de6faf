import { HtmlRoute } from './html_route';
import { settings } from './settings';

const { h5Url, newH5Url } = settings;

test.each([
  [
    HtmlRoute.getProductDetail(31, { origin: '1|7|8|' }),
    'goods-details/index.html?sku_id=31&originType=1%7C7%7C8%7C',
  ],
  [HtmlRoute.getMaterialDetailPage('a.html', { token: '0', x: 1, y: 2 }), `${h5Url}a.html?x=1&y=2`],
  [HtmlRoute.getMaterialDetailPage('a.html?z=0', { x: 1, token: 1 }), `${h5Url}a.html?z=0&x=1`],
  [HtmlRoute.getWorkerQuotationSheet(5), `${newH5Url}app-pages/quotation/detail.html?quotationId=5&type=1`],
])('builds the address %s', (address, expected) => expect(address).toBe(expected));
