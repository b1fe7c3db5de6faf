/*
 * Looks up the product that contains a requested sku and reshapes it into the details for choosing
 * a variant. The handler finds both in the `products` store list, and `detailsOf` then builds its
 * answer from these two objects alone.
 */
import type { Json } from '@/vesk_base/entity/record';
import type { ProductSkuEntity } from '@/vesk/entity/checkout/product_sku_entity';

import { fail } from '../call';
import { nameOf, type Product, productSeed, type Sku } from '../seed/products';
import type { World } from '../world';

export default function products({ openApi, store }: World) {
  const all = store.open('products', productSeed);

  openApi.get('products/skus/:skuId/properties', call => {
    const id = call.int('skuId');
    const product = all.find(it => it.skus.some(sku => sku.id === id)) ?? fail(404, '商品已下架');
    return detailsOf(
      product,
      product.skus.find(it => it.id === id)!,
    );
  });
}

function detailsOf(product: Product, chosen: Sku): Json<ProductSkuEntity> {
  // `id` is taken out as `spuId` so that it can't mix with the sku ids. `rules` holds the
  // remaining product fields and is spread before the sku below, whose own fields therefore win.
  const { id: spuId, name, imageUrl, properties, skus, ...rules } = product;
  // `valueIds` runs parallel to `properties`: with the ids [11, 23], the first property gets its
  // value 11 and the second its value 23.
  return {
    defaultProperties: properties.map(({ values, ...property }, index) => ({
      ...property,
      value: values.find(it => it.id === chosen.valueIds[index]),
    })),
    properties,
    skuAndProperties: skus.map(({ valueIds, ...sku }) => ({
      ...rules,
      ...sku,
      spuId,
      name: nameOf(product, valueIds),
      propValueIds: valueIds.join(','),
      enabled: true,
      deleted: false,
    })),
    defaultSpu: { defaultImageUrl: imageUrl, spuName: name },
  };
}
