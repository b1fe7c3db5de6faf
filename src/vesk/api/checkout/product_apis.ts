import { ProductSkuEntity } from '../../entity/checkout/product_sku_entity';
import { ProductRecommendsListEntity } from '../../entity/home/product_recommends_list_entity';
import { GetApi } from '../base_api';

/** Loads a product with all its variants by the id of one variant. */
export class GetProductSku extends GetApi<ProductSkuEntity, { skuId: number }> {
  override readonly entity = ProductSkuEntity;
  override readonly pathOnly = ['skuId'];
  override apiMethod({ skuId }: { skuId: number }) {
    return `products/skus/${skuId}/properties`;
  }
}

/** The recommendations on the home page for the user `customerId`. */
export class ProductsRecommendsApi extends GetApi<ProductRecommendsListEntity[], { customerId: number }> {
  override readonly row = ProductRecommendsListEntity;
  override apiMethod() {
    return 'products/recommends/list';
  }
}
