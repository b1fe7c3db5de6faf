/*
 * Loads the lists behind the choice of a worker: worker types, job information and construction
 * items. The requests are parameterless GETs that differ in their path and in the `row` entity for
 * one element of the reply.
 */
import {
  WorkerConstructionItem,
  WorkerJobInfo,
  WorkerTypeEntity,
} from '../../entity/assistant/worker_type_entities';
import { GetApi } from '../base_api';

export class WorkerTypeApi extends GetApi<WorkerTypeEntity[]> {
  override readonly row = WorkerTypeEntity;
  override apiMethod() {
    return 'worker-type';
  }
}

export class WorkerJobInfoApi extends GetApi<WorkerJobInfo[]> {
  override readonly row = WorkerJobInfo;
  override apiMethod() {
    return 'workerManager/getAppSelectWorkerResource';
  }
}

export class WorkerConstructionApi extends GetApi<WorkerConstructionItem[]> {
  override readonly row = WorkerConstructionItem;
  override apiMethod() {
    return 'construct-item/list-item';
  }
}
