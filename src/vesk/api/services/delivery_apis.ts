import { HttpMethod } from '@/wexa_http/options';

import { DeliveryFileResEntity } from '../../entity/services/delivery_file_res_entity';
import { ReportTokenEntity } from '../../entity/services/report_token_entity';
import {
  ServiceRecordResEntity,
  VideoPlayBackResEntity,
} from '../../entity/services/service_record_entities';
import { BaseApi } from '../base_api';

export class QueryReportTokenApi extends BaseApi<ReportTokenEntity, { recordId: number }> {
  override readonly httpMethod = HttpMethod.get;
  override readonly pathOnly = ['recordId'];
  override apiMethod({ recordId }: { recordId: number }) {
    return `home/queryReportToken/${recordId}`;
  }
  override onExtractResult(data: unknown) {
    return ReportTokenEntity.fromJson(data);
  }
}

/** The files of one type: 1 floor plans, 2 renderings, 3 panoramas, 4 construction drawings. */
export class DeliveryFileApi extends BaseApi<
  DeliveryFileResEntity[],
  { recordId: number; fileType: number }
> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'home/queryServeRecordFile';
  }
  override onExtractResult(data: unknown) {
    return Array.isArray(data) ? DeliveryFileResEntity.listFrom(data) : [];
  }
}

export class ServiceOperationRecordApi extends BaseApi<ServiceRecordResEntity[], { recordId: number }> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'home/queryOperations';
  }
  override onExtractResult(data: unknown) {
    return Array.isArray(data) ? ServiceRecordResEntity.listFrom(data) : [];
  }
}

export class RecordVideoApi extends BaseApi<VideoPlayBackResEntity[], { recordId: number }> {
  override readonly httpMethod = HttpMethod.get;
  override readonly pathOnly = ['recordId'];
  override apiMethod({ recordId }: { recordId: number }) {
    return `home/queryRecordVideos/${recordId}`;
  }
  override onExtractResult(data: unknown) {
    return Array.isArray(data) ? VideoPlayBackResEntity.listFrom(data) : [];
  }
}
