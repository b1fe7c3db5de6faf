/** @jest-environment node */
import { groupBuySeed } from '../seed/shop/group_buys';
import { homeProducts } from '../seed/shop/home_products';
import { orderSeed } from '../seed/shop/orders';
import { findSku, productSeed } from '../seed/shop/products';

// Keeps the ids whose first occurrence lies further ahead, so a failure prints the repeated ids
// themselves.
test('no two variants share an id', () => {
  const ids = productSeed().flatMap(it => it.skus.map(sku => sku.id));
  expect(ids.filter((id, index) => ids.indexOf(id) !== index)).toEqual([]);
});

test('every product in a list, an order or a group buy exists, at the price shown', () => {
  const shown = [
    ...homeProducts.map(({ id, price }) => ({ id: id!, price })),
    ...orderSeed().flatMap(it => it.lines.map(({ productId: id, price }) => ({ id, price }))),
  ];
  // For an unknown variant `findSku(id)?.sku.price` is undefined, which differs from any number,
  // so this one comparison catches missing variants as well as wrong prices.
  expect(shown.filter(({ id, price }) => findSku(id)?.sku.price !== price)).toEqual([]);
  expect(groupBuySeed().filter(it => !findSku(it.skuId))).toEqual([]);
});
