import { SingleViewStateModel } from '@/vesk_base/view_model/single_view_state_model';
import type { Api } from '@/wexa_http/api';

import { WorkerConstructionApi, WorkerJobInfoApi } from '../../../api/assistant/worker_type_apis';
import {
  type SelectConstructionItemOrWorkerTypeArg,
  WorkChoiceType,
  type WorkerConstructionItem,
  type WorkerJobInfo,
} from '../../../entity/assistant/worker_type_entities';

/** A list is null when it has failed to load. */
interface Offer {
  jobs: WorkerJobInfo[] | null;
  items: WorkerConstructionItem[] | null;
}

/** The worker types and construction items to choose from. Shows an error only when both lists have failed. */
export class WorkerJobVM extends SingleViewStateModel<Offer> {
  get workerJobs() {
    return this.data?.jobs ?? [];
  }

  get workerConstructionList() {
    return this.data?.items ?? [];
  }

  /** A retry requests only the missing list. */
  protected override async loadData(): Promise<Offer> {
    const [jobs, items] = await Promise.all([
      this.data?.jobs ?? this.listOf(new WorkerJobInfoApi()),
      this.data?.items ?? this.listOf(new WorkerConstructionApi()),
    ]);
    if (!jobs && !items) throw new Error('Both lists have failed to load');
    return { jobs, items };
  }

  private async listOf<T>(api: Api<T[], object>): Promise<T[] | null> {
    const { success, result } = await this.ask(api);
    return success ? (result ?? []) : null;
  }

  protected override onCompleted() {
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
