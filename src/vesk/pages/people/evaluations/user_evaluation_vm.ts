import { SingleViewStateModel } from '@/vesk_base/view_model/single_view_state_model';

import { QueryEcaluationListApi } from '../../../api/people/designer_home_apis';
import type { Evaluations } from '../../../entity/people/designer_home_entities';

/** All customers' evaluations of a designer or a worker, loaded in one request. */
export class UserEvaluationVM extends SingleViewStateModel<Evaluations[]> {
  constructor(private readonly braskId: number) {
    super();
  }

  protected override async loadData() {
    const { braskId } = this;
    return (await this.answerOf(new QueryEcaluationListApi(), { braskId, noPager: true })) ?? [];
  }
}
