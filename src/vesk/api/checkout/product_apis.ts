import { HttpMethod } from '@/wexa_http/options';

import { ProductSkuEntity } from '../../entity/checkout/product_sku_entity';
import { ProductRecommendsListEntity } from '../../entity/home/product_recommends_list_entity';
import { BaseApi } from '../base_api';

/** A product with all its variants, by the id of one of them. */
export class GetProductSku extends BaseApi<ProductSkuEntity, { skuId: number }> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod({ skuId }: { skuId: number }) {
    return `products/skus/${skuId}/properties`;
  }
  override onExtractResult(data: unknown) {
    return ProductSkuEntity.fromJson(data);
  }
}

/** What the home page recommends to the user `customerId`. */
export class ProductsRecommendsApi extends BaseApi<ProductRecommendsListEntity[], { customerId: number }> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'products/recommends/list';
  }
  override onExtractResult(data: unknown) {
    return Array.isArray(data) ? ProductRecommendsListEntity.listFrom(data) : [];
  }
}
