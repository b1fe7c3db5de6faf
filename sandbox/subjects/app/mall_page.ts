/*
 * Serves the same shop page from the platform's host and from the foreign one; its heading tells
 * whether the request carried the session cookie. The goods are rendered on each request, and
 * `{storage}` in their image addresses is replaced last, by the URL that belongs to that request.
 */
import { yuan } from '@/vesk_base/utils/money';

import { homeProducts } from '../../seed/shop/home_products';
import type { World } from '../../world';
import { cardPage, onTap, storageOf } from './web_site';

const tiles = () =>
  homeProducts
    .filter(it => it.imageUrl?.includes('products/'))
    .map(
      ({ id, imageUrl, fullName, price }) =>
        `<button ${onTap('_APP_ACTION_openGoodsDetailNoAppBar', { skuId: id })}>
          <img src="${imageUrl}" alt="" loading="lazy" /><span>${fullName}</span><b>￥${yuan(price ?? 0)}</b>
        </button>`,
    )
    .join('');

/** A partner's shop. It shows whether it has received the session's cookie, which the foreign host must not get. */
export default function mallPage({ server, neighbour }: World) {
  for (const host of [server, neighbour])
    host.get('/static/mall.html', (request, reply) => {
      // Needs the whole cookie name and a value: "a=1; SCN=x" counts, "XSCN=x" and "SCN=" do not.
      const isKnown = /(?:^|; )SCN=[^;]/.test(request.headers.cookie ?? '');
      const body = `<link rel="stylesheet" href="/static/mall.css" />
        <header><h1>Felizo 家居商城</h1><p id="session">${isKnown ? '已登录' : '未登录'}</p></header>
        <main>${tiles().replaceAll('{storage}', storageOf(server, request))}</main>`;
      return reply.type('text/html').send(cardPage('Felizo', body));
    });
}
