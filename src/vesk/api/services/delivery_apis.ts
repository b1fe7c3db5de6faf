import { DeliveryFileResEntity } from '../../entity/services/delivery_file_res_entity';
import { ReportTokenEntity } from '../../entity/services/report_token_entity';
import {
  ServiceRecordResEntity,
  VideoPlayBackResEntity,
} from '../../entity/services/service_record_entities';
import { GetApi } from '../base_api';

export class QueryReportTokenApi extends GetApi<ReportTokenEntity, { recordId: number }> {
  override readonly pathOnly = ['recordId'];
  override readonly entity = ReportTokenEntity;
  override apiMethod({ recordId }: { recordId: number }) {
    return `home/queryReportToken/${recordId}`;
  }
}

/** The files of one type: 1 floor plans, 2 renderings, 3 panoramas, 4 construction drawings. */
export class DeliveryFileApi extends GetApi<DeliveryFileResEntity[], { recordId: number; fileType: number }> {
  override readonly row = DeliveryFileResEntity;
  override apiMethod() {
    return 'home/queryServeRecordFile';
  }
}

export class ServiceOperationRecordApi extends GetApi<ServiceRecordResEntity[], { recordId: number }> {
  override readonly row = ServiceRecordResEntity;
  override apiMethod() {
    return 'home/queryOperations';
  }
}

export class RecordVideoApi extends GetApi<VideoPlayBackResEntity[], { recordId: number }> {
  override readonly pathOnly = ['recordId'];
  override readonly row = VideoPlayBackResEntity;
  override apiMethod({ recordId }: { recordId: number }) {
    return `home/queryRecordVideos/${recordId}`;
  }
}
