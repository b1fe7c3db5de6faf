import { BaseApi } from '../base_api';

interface WorkerMatch {
  intentionSheetId: number;
  workerId: number;
}

/** Records that the user has contacted a worker who was matched to the user's intention sheet. */
export class MarkWorkerApi extends BaseApi<unknown, WorkerMatch> {
  override apiMethod({ intentionSheetId, workerId }: WorkerMatch) {
    return `intention-sheets/${intentionSheetId}/matched-workers/${workerId}`;
  }
}
