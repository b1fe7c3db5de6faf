import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

import { WorkerConstructionApi, WorkerJobInfoApi } from '../../../api/assistant/worker_type_apis';
import {
  type SelectConstructionItemOrWorkerTypeArg,
  WorkChoiceType,
  type WorkerConstructionItem,
  type WorkerJobInfo,
} from '../../../entity/assistant/worker_type_entities';

/** What the chooser offers. A list that cannot be loaded stays empty, and the other one is shown. */
export class WorkerJobVM extends ViewStateModel {
  workerJobs: WorkerJobInfo[] = [];
  workerConstructionList: WorkerConstructionItem[] = [];

  async initData() {
    this.setBusy();
    const [jobs, items] = await Promise.all([
      this.ask(new WorkerJobInfoApi()),
      this.ask(new WorkerConstructionApi()),
    ]);
    this.workerJobs = jobs.result ?? [];
    this.workerConstructionList = items.result ?? [];
    for (const item of this.workerConstructionList) {
      const job = this.workerJobs.find(it => it.workerType === item.workerType);
      if (job) item.icon = job.workerTypeImg;
    }
    this.setIdle();
  }

  choiceOfItem(item: WorkerConstructionItem): SelectConstructionItemOrWorkerTypeArg {
    return { type: WorkChoiceType.constructionItem, workerConstructionList: [item] };
  }

  choiceOfJob({ workerType }: WorkerJobInfo): SelectConstructionItemOrWorkerTypeArg {
    const workerConstructionList = this.workerConstructionList.filter(it => it.workerType === workerType);
    return { type: WorkChoiceType.workerType, workerConstructionList };
  }
}
