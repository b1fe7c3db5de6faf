import { OLWatcherProgressDetailEntity } from '../../entity/progress/ol_watcher_progress_detail_entity';
import { OnlineWatcherProgressEntity } from '../../entity/progress/online_watcher_progress_entity';
import { GetApi } from '../base_api';

export class OnlineWatcherApi extends GetApi<OnlineWatcherProgressEntity, { recordId: number }> {
  override readonly entity = OnlineWatcherProgressEntity;
  override apiMethod({ recordId }: { recordId: number }) {
    return `projectReport/${recordId}`;
  }
}

export class BpProgressDetailApi extends GetApi<OLWatcherProgressDetailEntity, { id: number | null }> {
  override readonly entity = OLWatcherProgressDetailEntity;
  override apiMethod({ id }: { id: number | null }) {
    return `projectReport/type/${id}`;
  }
}
