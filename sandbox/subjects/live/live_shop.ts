/*
 * Serves the product lists of lives and recordings, and counts the views of recordings. Both lists
 * are built from fixed SKU ids, turned into rows by `rowOf` and numbered last. The room or
 * recording in the request only has to exist; it does not change which products are listed.
 */
import type { Json } from '@/vesk_base/entity/record';
import { replayRelationType, type SendStoreData } from '@/vesk_im/entity/live/send_store_entity';

import { fail } from '../../call';
import { LIVE_BANNER, LIVE_SKUS, REPLAY_SKUS } from '../../seed/live/live_shop';
import { itemId, liveSeed } from '../../seed/live/lives';
import { findSku, nameOf } from '../../seed/shop/products';
import type { World } from '../../world';

type Row = Json<SendStoreData>;

/** The products of lives and recordings, and the view counter of recordings. */
export default function liveShop({ openApi, store }: World) {
  const shows = store.open('lives', liveSeed);
  const roomOf = (id: number) => shows.find(it => it.roomId === id) ?? fail(404, '直播间不存在');
  const replayOf = (id: number) => shows.find(it => itemId(it) === id) ?? fail(404, '回放不存在');
  // Must run after the banner is inserted, since the numbers are the final positions, starting at
  // 1.
  const numbered = (rows: Row[]) => rows.map((it, index) => ({ ...it, number: index + 1 }));

  // `roomOf` is called only for its 404. The show it returns is truthy, so the answer is the
  // number of products, without the banner.
  openApi.get(
    'products/publicRooms/publicRoom/:roomId/skuCount',
    call => roomOf(call.int('roomId')) && LIVE_SKUS.length,
  );

  openApi.get('products/publicRooms/page', call => {
    roomOf(call.int('relationId'));
    // `place` is split off because it says where the banner goes and is not part of the row.
    const { place, ...banner } = LIVE_BANNER;
    const rows = LIVE_SKUS.map(rowOf);
    // With a `place` of 2, the banner becomes number 3 and the products after it move down by one.
    // Type 1 marks the banner; products have 0.
    rows.splice(place, 0, { ...banner, publicRoomType: 1 });
    return call.paged(numbered(rows));
  });

  openApi.get('products/relation/page', call => {
    if (call.int('relationType') !== replayRelationType) fail(400, '关联类型不正确');
    replayOf(call.int('relationId'));
    return call.paged(numbered(REPLAY_SKUS.map(rowOf)));
  });

  // `void` keeps the old count, which `++` returns, out of the answer.
  openApi.any('roomCase/:id/updateViewCount', call => void replayOf(call.int('id')).viewers++);
}

/**
 * Requires an id that `findSku` knows, so every id in the SKU lists must have a product.
 * `sku.valueIds` runs parallel to `product.properties`: the value at index 0 belongs to the first
 * property.
 */
function rowOf(skuId: number): Row {
  const { product, sku } = findSku(skuId)!;
  const { name, unitName, categoryTypeId, deposit, minimumOrderQuantity, stepLength } = product;
  const skuName = nameOf(product, sku.valueIds);
  return {
    ...{ unitName, categoryTypeId, deposit, minimumOrderQuantity, stepLength, skuName },
    id: skuId,
    spuId: product.id,
    spuName: name,
    fullName: `${name} ${skuName}`,
    imageUrl: sku.imageUrl ?? product.imageUrl,
    price: sku.price,
    publicRoomType: 0,
    suppliersName: deposit ? null : '木语家居',
    defaultProperties: product.properties.map(({ id, name, values }, index) => ({
      id,
      name,
      value: values.find(it => it.id === sku.valueIds[index]),
    })),
  };
}
