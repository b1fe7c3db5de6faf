import { HttpMethod } from '@/wexa_http/options';

import { DesignEntity } from '../../entity/topics/design_entities';
import { BaseApi } from '../base_api';

/** The products of some categories, each in its first variant. */
export class GetMaterialCustomProductListApi extends BaseApi<
  DesignEntity,
  { page: string; rows: string; categoryTypeIds: string }
> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'products/categories/defaultSkus';
  }
  override onExtractResult(data: unknown) {
    return DesignEntity.fromJson(data);
  }
}
