import { HttpMethod } from '@/wexa_http/options';

import { BuildingSiteListEntity } from '../../entity/sites/build_site_list_entity';
import { BuildingSiteDataEntity } from '../../entity/sites/building_site_data_entity';
import { BaseApi } from '../base_api';

export class BuildingSiteListApi extends BaseApi<BuildingSiteListEntity[], { rows: number; page: number }> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'constructLive/list';
  }
  override onExtractResult(data: unknown) {
    return BuildingSiteListEntity.listFrom(data);
  }
}

export class BuildingSiteApi extends BaseApi<BuildingSiteDataEntity, { id: number | null }> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod({ id }: { id: number | null }) {
    return `constructLive/${id}`;
  }
  override onExtractResult(data: unknown) {
    return BuildingSiteDataEntity.fromJson(data);
  }
}
