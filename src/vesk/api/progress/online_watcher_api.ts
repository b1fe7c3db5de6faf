import { HttpMethod } from '@/wexa_http/options';

import { OLWatcherProgressDetailEntity } from '../../entity/progress/ol_watcher_progress_detail_entity';
import { OnlineWatcherProgressEntity } from '../../entity/progress/online_watcher_progress_entity';
import { BaseApi } from '../base_api';

export class OnlineWatcherApi extends BaseApi<OnlineWatcherProgressEntity, { recordId: number }> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod({ recordId }: { recordId: number }) {
    return `projectReport/${recordId}`;
  }
  override onExtractResult(data: unknown) {
    return OnlineWatcherProgressEntity.fromJson(data);
  }
}

export class BpProgressDetailApi extends BaseApi<OLWatcherProgressDetailEntity, { id: number | null }> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod({ id }: { id: number | null }) {
    return `projectReport/type/${id}`;
  }
  override onExtractResult(data: unknown) {
    return OLWatcherProgressDetailEntity.fromJson(data);
  }
}
