import { HttpMethod } from '@/wexa_http/options';

import {
  WorkerConstructionItem,
  WorkerJobInfo,
  WorkerTypeEntity,
} from '../../entity/assistant/worker_type_entities';
import { BaseApi } from '../base_api';

export class WorkerTypeApi extends BaseApi<WorkerTypeEntity[]> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'worker-type';
  }
  override onExtractResult(data: unknown) {
    return WorkerTypeEntity.listFrom(data);
  }
}

export class WorkerJobInfoApi extends BaseApi<WorkerJobInfo[]> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'workerManager/getAppSelectWorkerResource';
  }
  override onExtractResult(data: unknown) {
    return Array.isArray(data) ? WorkerJobInfo.listFrom(data) : [];
  }
}

export class WorkerConstructionApi extends BaseApi<WorkerConstructionItem[]> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'construct-item/list-item';
  }
  override onExtractResult(data: unknown) {
    return Array.isArray(data) ? WorkerConstructionItem.listFrom(data) : [];
  }
}
