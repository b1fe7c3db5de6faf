import { RefreshListViewStateModel } from '@/vesk_base/view_model/refresh_list_view_state_model';
import { RecordVideoApi, ServiceOperationRecordApi } from '../../../api/services/delivery_apis';
import type {
  ServiceRecordResEntity,
  VideoPlayBackResEntity,
} from '../../../entity/services/service_record_entities';

/** The records of the staff's work on a service. */
export class ServiceRecordViewModel extends RefreshListViewStateModel<ServiceRecordResEntity> {
  constructor(private readonly recordId: number) {
    super();
  }

  protected override async loadData() {
    return (await this.answerOf(new ServiceOperationRecordApi(), { recordId: this.recordId })) ?? [];
  }
}

/** All videos that were recorded for a service. */
export class VideoRecordViewModel extends RefreshListViewStateModel<VideoPlayBackResEntity> {
  constructor(private readonly recordId: number) {
    super();
  }

  protected override async loadData() {
    return (await this.answerOf(new RecordVideoApi(), { recordId: this.recordId })) ?? [];
  }
}
