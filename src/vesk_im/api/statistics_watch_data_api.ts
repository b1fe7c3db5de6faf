import { HttpMethod } from '@/wexa_http/options';

import { StatisticsWatchDataEntity } from '../entity/statistics_watch_data_entity';
import { BaseApi } from './base_api';

/** Counts one view of a replay. */
export class StatisticsWatchDataApi extends BaseApi<StatisticsWatchDataEntity> {
  override readonly httpMethod = HttpMethod.put;
  constructor(private readonly videoId: number) {
    super();
  }
  override apiMethod() {
    return `roomCase/${this.videoId}/updateViewCount`;
  }
  override onExtractResult(data: unknown) {
    return StatisticsWatchDataEntity.fromJson(data);
  }
}
