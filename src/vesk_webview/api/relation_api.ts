import { CasePanoramaEntity } from '../entity/case_panorama_entity';
import { BaseApi } from './base_api';

/** The parameters for all products of a case, on a single page. */
export const goodsOfCase = (relationId: number | null) => ({
  relationId,
  relationType: 1,
  page: 1,
  rows: 100,
});

export type GoodsParams = ReturnType<typeof goodsOfCase>;

/** The products that are linked to a panorama. */
export class VideoMerchandiseApi extends BaseApi<CasePanoramaEntity, GoodsParams> {
  override readonly entity = CasePanoramaEntity;
  override apiMethod() {
    return 'relationSpu/skus';
  }
}
