import { DesignEntity } from '../../entity/topics/design_entities';
import { GetApi } from '../base_api';

/** The products of some categories, each with its first variant. */
export class GetMaterialCustomProductListApi extends GetApi<
  DesignEntity,
  { page: string; rows: string; categoryTypeIds: string }
> {
  override readonly entity = DesignEntity;
  override apiMethod() {
    return 'products/categories/defaultSkus';
  }
}
