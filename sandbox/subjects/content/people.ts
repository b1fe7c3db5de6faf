/*
 * Builds the public pages of staff from several sources: `People` for the profile and evaluations,
 * `CaseBook` for published work, and the product store for services. Requests first resolve the
 * person through `owner`, which gives 404 for an unknown id. Services are not stored per person
 * but derived by `skusOf`, and `goods` turns their sku ids into products with prices.
 */
import type { DesignerHomeInfo, Evaluations, ServiceInfo } from '@/vesk/entity/people/designer_home_entities';
import type { Json } from '@/vesk_base/entity/record';

import { CaseBook } from '../../books/case_book';
import { People } from '../../books/people';
import { type Call, fail } from '../../call';
import { WITHDRAWN } from '../../seed/content/evaluations';
import { designers } from '../../seed/people';
import { DESIGN_SKUS, WORKER_SKU } from '../../seed/shop/design_services';
import { productSeed } from '../../seed/shop/products';
import { workers } from '../../seed/workers';
import type { World } from '../../world';

/** The public home pages of designers and workers: profile, services and customers' evaluations. */
export default function people(world: World) {
  const { openApi, store } = world;
  const everybody = new People(world);
  const book = CaseBook.of(world);
  const products = store.open('products', productSeed);

  // The second argument names the parameter that holds the id, since some routes call it
  // `relationId`.
  const owner = (call: Pick<Call, 'int'>, name = 'braskId') =>
    everybody.find(call.int(name)) ?? fail(404, '用户不存在');
  const casesOf = (id: number) => book.published.filter(it => it.braskId === id);

  // Gives undefined when no product has the sku, and callers rely on that to skip or replace it.
  // Otherwise the result is a copy with the price of this very sku, and the stored product stays
  // unchanged.
  function goods(skuId: number) {
    const product = products.find(it => it.skus.some(sku => sku.id === skuId));
    return product && { ...product, price: product.skus.find(it => it.id === skuId)!.price };
  }

  // Workers have one service. Designers get a number by their place in the seed: place 0 has all,
  // place 1 one less, place 3 three less, and place 4 all again. Anybody else has none.
  function skusOf(id: number) {
    if (workers.some(it => it.id === id)) return [WORKER_SKU];
    const place = designers.findIndex(it => it.id === id);
    return place < 0 ? [] : DESIGN_SKUS.slice(0, DESIGN_SKUS.length - (place % 4));
  }

  openApi.get('employeeInfo/queryInfo/v2', (call): Json<DesignerHomeInfo> => {
    const { id, name, avatar, sex, bgImage, intro, roles, tags, constructItems, certification } = owner(call);
    const cases = casesOf(id);
    const sum = (counter: 'likeCount' | 'collectionCount') => cases.reduce((all, it) => all + it[counter], 0);
    // A twelfth of the likes, rounded down, goes to the staff side and the rest to customers, so
    // the two add up: 100 likes give 8 and 92.
    const byPeers = Math.floor(sum('likeCount') / 12);
    return {
      braskId: id,
      nickName: name,
      avatar,
      gender: sex,
      backgroundImg: bgImage,
      intro,
      roles,
      tags,
      constructItems,
      platformCertification: certification,
      praiseRate: everybody.praiseRateOf(id),
      evaluateCount: everybody.evaluationsOf(id).length,
      serverLikeCount: byPeers,
      customerLikeCount: sum('likeCount') - byPeers,
      collectCount: sum('collectionCount'),
      serveCount: skusOf(id).length,
      caseCount: cases.length,
    };
  });

  openApi.get('products/serviceStaffs/skus/page', (call): Json<ServiceInfo>[] => {
    const userId = owner(call, 'relationId').id;
    // An empty array drops a service that has no product. The sales figure is computed from the
    // ids, from 0 to 172, so it is the same at each request.
    return skusOf(userId).flatMap(id => {
      const it = goods(id);
      if (!it) return [];
      const { name: fullName, imageUrl, price, unitName } = it;
      return {
        id,
        fullName,
        imageUrl,
        price,
        unitName,
        sales: (id * 37 + userId * 11) % 173,
        newProduct: false,
        userId,
      };
    });
  });

  openApi.get('employeeInfo/queryEvaluates', (call): Json<Evaluations>[] =>
    everybody.evaluationsOf(owner(call).id).map(({ braskId: _, createTime, ...it }) => {
      // An evaluation remains visible after its product has gone; `WITHDRAWN` then supplies the
      // name and picture.
      const { name, imageUrl } = goods(it.skuId) ?? WITHDRAWN;
      // The first ten characters of the ISO text are the date in UTC.
      const createTimeFormat = new Date(createTime).toISOString().slice(0, 10);
      return { ...it, createTimeFormat, goodsName: name, goodsImg: imageUrl };
    }),
  );

  openApi.get('employeeInfo/queryDynamicLogs', call => ({
    dynamicLogs: casesOf(owner(call).id)
      .slice(0, 5)
      .map(it => `发布了「${it.name}」`),
  }));

  openApi.get('products/skus/:skuId/enabled', call => ({ enabled: !!goods(call.int('skuId')) }));
}
