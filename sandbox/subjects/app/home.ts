/*
 * Answers the Home tab's requests with seed data or fixed values. Banners and menus come from the
 * store, so changes to them are saved and a reset restores them, while the recommended products
 * are served straight from their module.
 */
import { bannerSeed } from '../../seed/banners';
import { homeMenuSeed } from '../../seed/home_menus';
import { homeProducts } from '../../seed/shop/home_products';
import type { World } from '../../world';

/** The content of the Home tab, except for its live rooms and cases. */
export default function home({ api, openApi, store }: World) {
  const banners = store.open('banners', bannerSeed);
  const menus = store.open('home_menus', homeMenuSeed);

  openApi.any('common/frontPageConfig', () => ({ frontPageConfig: ['live', 'product', 'banner'] }));
  openApi.get('home/config/versions/6', () => menus);
  openApi.get('banner/list', () => banners);
  openApi.get('live/statistics', () => ({ micrCount: 862 }));
  api.get('products/recommends/list', () => homeProducts);
  openApi.post('advert/activate', call => ({ result: call.text('os') ? 1 : 0 }));
}
