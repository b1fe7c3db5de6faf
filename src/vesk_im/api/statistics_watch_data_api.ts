/*
 * Sends a PUT with the video's id in its path, so 8 requests roomCase/8/updateViewCount. The
 * method is overridden here because the module's BaseApi sets none.
 */
import { HttpMethod } from '@/wexa_http/options';

import { StatisticsWatchDataEntity } from '../entity/live/statistics_watch_data_entity';
import { BaseApi } from './base_api';

/** Counts one view of a replay. */
export class StatisticsWatchDataApi extends BaseApi<StatisticsWatchDataEntity, { videoId: number }> {
  override readonly httpMethod = HttpMethod.put;
  override readonly pathOnly = ['videoId'];
  override readonly entity = StatisticsWatchDataEntity;
  override apiMethod({ videoId }: { videoId: number }) {
    return `roomCase/${videoId}/updateViewCount`;
  }
}
