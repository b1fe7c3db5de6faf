/*
 * Answers two queries about the catalogue from the seed data and keeps no state of its own. One
 * returns all variants of a product with the requested SKU preselected, the other a row for each
 * product in the wanted categories.
 */
import type { ProductSkuEntity } from '@/vesk/entity/checkout/product_sku_entity';
import type { DesignInfo } from '@/vesk/entity/home/design_info';
import type { Json } from '@/vesk_base/entity/record';

import { fail } from '../../call';
import { findSku, nameOf, type Product, productSeed, type Sku } from '../../seed/shop/products';
import type { World } from '../../world';

export default function products({ openApi }: World) {
  openApi.get('products/skus/:skuId/properties', call => {
    const { product, sku } = findSku(call.int('skuId')) ?? fail(404, '商品已下架');
    return detailsOf(product, sku);
  });

  openApi.get('products/categories/defaultSkus', call => {
    // "3,5" becomes [3, 5]. A part that is not a number becomes NaN and matches no category.
    const categories = call.text('categoryTypeIds').split(',').map(Number);
    const wanted = productSeed().filter(it => categories.includes(it.categoryTypeId));
    return call.paged(
      wanted.map(({ name, imageUrl, unitName, categoryTypeId, skus: [sku] }): Json<DesignInfo> => {
        // The first SKU stands for the product, so each product needs at least one.
        return { id: sku!.id, price: sku!.price, name, imageUrl, unitName, categoryTypeId };
      }),
    );
  });
}

/**
 * `valueIds` runs parallel to `properties`: its first id belongs to the first property, so both
 * must keep the same order. In `skuAndProperties`, the SKU's own fields come after the product's
 * and win where names coincide; the ids 11 and 24 are joined to "11,24".
 */
function detailsOf(product: Product, chosen: Sku): Json<ProductSkuEntity> {
  const { id: spuId, name, imageUrl, properties, skus } = product;
  const { unitName, deposit, minimumOrderQuantity, stepLength } = product;
  return {
    defaultProperties: properties.map(({ values, ...property }, index) => ({
      ...property,
      value: values.find(it => it.id === chosen.valueIds[index]),
    })),
    properties,
    skuAndProperties: skus.map(({ valueIds, ...sku }) => ({
      ...{ unitName, deposit, minimumOrderQuantity, stepLength },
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
