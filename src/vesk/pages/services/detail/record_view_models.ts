import { RecordVideoApi, ServiceOperationRecordApi } from '../../../api/services/delivery_apis';
import type {
  ServiceRecordResEntity,
  VideoPlayBackResEntity,
} from '../../../entity/services/service_record_entities';
import { AskedListViewModel } from '../../../view_model/asked_list_view_model';

/** All that the staff has done for a service. */
export class ServiceRecordViewModel extends AskedListViewModel<ServiceRecordResEntity> {
  constructor(private readonly recordId: number) {
    super();
  }

  protected override async loadData() {
    const reply = await this.ask(new ServiceOperationRecordApi(), { recordId: this.recordId });
    return this.rowsOf(reply, reply.result);
  }
}

/** All videos that were recorded for a service. */
export class VideoRecordViewModel extends AskedListViewModel<VideoPlayBackResEntity> {
  constructor(private readonly recordId: number) {
    super();
  }

  protected override async loadData() {
    const reply = await this.ask(new RecordVideoApi(), { recordId: this.recordId });
    return this.rowsOf(reply, reply.result);
  }
}
