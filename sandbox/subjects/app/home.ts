import type { FastifyReply, FastifyRequest } from 'fastify';

import { fillInAddresses } from '../../addresses';
import { bannerSeed } from '../../seed/banners';
import { homeMenuSeed } from '../../seed/home_menus';
import { homeProducts } from '../../seed/shop/home_products';
import { webPages } from '../../seed/web_pages';
import type { World } from '../../world';
import { page } from './web_site';

/** Some of the pages open without a title bar. */
const WAY_BACK = `<button onclick="_APP_ACTION_pageBack.postMessage('')">返回</button>`;

/** What the Home tab is put together from, but for its live rooms and cases. */
export default function home({ api, openApi, server, store }: World) {
  const banners = store.open('banners', bannerSeed);
  const menus = store.open('home_menus', homeMenuSeed);

  openApi.any('common/frontPageConfig', () => ({ frontPageConfig: ['live', 'product', 'banner'] }));
  openApi.get('home/config/versions/6', () => menus);
  openApi.get('banner/list', () => banners);
  openApi.get('live/statistics', () => ({ micrCount: 862 }));
  api.get('products/recommends/list', () => homeProducts);
  const show = (
    request: FastifyRequest,
    reply: FastifyReply,
    title: string,
    picture: string,
    body: string,
  ) => {
    const image = `<img src="${picture}" alt="" style="width: 100%; border-radius: 8px" />`;
    return reply.type('text/html').send(fillInAddresses(page(title, image + body + WAY_BACK), request));
  };
  for (const [path, [title, picture, ...points]] of Object.entries(webPages)) {
    const body = points.map(it => `<p>${it}</p>`).join('');
    server.get(`/static/${path}`, (request, reply) =>
      show(request, reply, title, `{storage}${picture}.webp`, body),
    );
  }

  openApi.post('advert/activate', call => ({ result: call.text('os') ? 1 : 0 }));
}
