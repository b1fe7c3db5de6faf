import { SingleViewStateModel } from '@/vesk_base/view_model/single_view_state_model';

import { WorkerConstructionApi, WorkerJobInfoApi } from '../../../api/assistant/worker_type_apis';
import {
  type SelectConstructionItemOrWorkerTypeArg,
  WorkChoiceType,
  type WorkerConstructionItem,
  type WorkerJobInfo,
} from '../../../entity/assistant/worker_type_entities';

type Offer = [jobs: WorkerJobInfo[] | null, items: WorkerConstructionItem[] | null];

/** What the chooser offers. Neither list is of use without the other one. */
export class WorkerJobVM extends SingleViewStateModel<Offer> {
  workerJobs: WorkerJobInfo[] = [];
  workerConstructionList: WorkerConstructionItem[] = [];

  protected override loadData(): Promise<Offer> {
    return Promise.all([this.answerOf(new WorkerJobInfoApi()), this.answerOf(new WorkerConstructionApi())]);
  }

  protected override onCompleted([jobs, items]: Offer) {
    this.workerJobs = jobs ?? [];
    this.workerConstructionList = items ?? [];
    for (const item of this.workerConstructionList) {
      const job = this.workerJobs.find(it => it.workerType === item.workerType);
      if (job) item.icon = job.workerTypeImg;
    }
  }

  choiceOfItem(item: WorkerConstructionItem): SelectConstructionItemOrWorkerTypeArg {
    return { type: WorkChoiceType.constructionItem, workerConstructionList: [item] };
  }

  choiceOfJob({ workerType }: WorkerJobInfo): SelectConstructionItemOrWorkerTypeArg {
    const workerConstructionList = this.workerConstructionList.filter(it => it.workerType === workerType);
    return { type: WorkChoiceType.workerType, workerConstructionList };
  }
}
