import { BaseApi } from '../base_api';

interface WorkerMatch {
  intentionSheetId: number;
  workerId: number;
}

/** Notes that the user has got in touch with a worker who was matched to her intention sheet. */
export class MarkWorkerApi extends BaseApi<unknown, WorkerMatch> {
  override apiMethod({ intentionSheetId, workerId }: WorkerMatch) {
    return `intention-sheets/${intentionSheetId}/matched-workers/${workerId}`;
  }
}
