import type { ProductSkuEntity, SkuAndProperties } from '../../entity/checkout/product_sku_entity';
import type { ShopTogetherArg } from './routes';

export interface ProductChoice {
  sku: SkuAndProperties;
  quantity: number;
}

/** Returns the checkout's argument for a chosen variant of a product. `way` tells where the buyer found the product. */
export function checkoutArgOf(
  product: ProductSkuEntity,
  { sku, quantity }: ProductChoice,
  way: Pick<ShopTogetherArg, 'categoryTypeId' | 'origin' | 'estateEntity'>,
): ShopTogetherArg {
  const { defaultImageUrl, spuName } = product.defaultSpu ?? {};
  return {
    ...way,
    properties: product.defaultProperties ?? [],
    imageUrl: sku.imageUrl || defaultImageUrl || '',
    name: spuName ?? '',
    unitName: sku.unitName ?? '',
    price: sku.price ?? 0,
    deposit: sku.deposit ?? 0,
    number: quantity,
    productId: String(sku.id),
    minimumOrderQuantity: sku.minimumOrderQuantity || 1,
    stepLength: sku.stepLength || 1,
  };
}
