import { BuildingSiteListEntity } from '../../entity/sites/build_site_list_entity';
import { BuildingSiteDataEntity } from '../../entity/sites/building_site_data_entity';
import { GetApi } from '../base_api';

export class BuildingSiteListApi extends GetApi<BuildingSiteListEntity[], { rows: number; page: number }> {
  override readonly row = BuildingSiteListEntity;
  override apiMethod() {
    return 'constructLive/list';
  }
}

export class BuildingSiteApi extends GetApi<BuildingSiteDataEntity, { id: number | null }> {
  override readonly entity = BuildingSiteDataEntity;
  override apiMethod({ id }: { id: number | null }) {
    return `constructLive/${id}`;
  }
}
