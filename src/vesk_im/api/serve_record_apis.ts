import { BaseApi } from './base_api';

/** The customer accepts the result of a stage of a service. */
export class ConfirmStageDeliverApi extends BaseApi<
  unknown,
  { serveRecordId: number; sourceStage: number; targetStage: number | null; code: string | null }
> {
  override apiMethod() {
    return 'serveRecord/confirmStageDeliver';
  }
}

export class ConfirmServeFinishApi extends BaseApi<unknown, { id: number }> {
  override apiMethod() {
    return 'serveRecord/confirmServeFinish';
  }
}
