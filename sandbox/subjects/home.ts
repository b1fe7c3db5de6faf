/*
 * Supplies the Home tab with its fixed order of sections, the stored banners and an answer to
 * advert activation.
 */
import { bannerSeed } from '../seed/banners';
import type { World } from '../world';

/** What the Home tab is put together from. */
export default function home({ openApi, store }: World) {
  const banners = store.open('banners', bannerSeed);

  openApi.any('common/frontPageConfig', () => ({ frontPageConfig: ['live', 'product', 'banner'] }));
  openApi.get('banner/list', () => banners);
  openApi.post('advert/activate', call => ({ result: call.text('os') ? 1 : 0 }));
}
