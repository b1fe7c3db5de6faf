import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

import { QueryEcaluationListApi } from '../../../api/people/designer_home_apis';
import type { Evaluations } from '../../../entity/people/designer_home_entities';

export class UserEvaluationVM extends ViewStateModel {
  evaluations: Evaluations[] = [];

  /** They all come at once. */
  async getQueryEvaluates(braskId: number) {
    this.setBusy();
    const { result } = await this.ask(new QueryEcaluationListApi(), { braskId, noPager: true });
    this.evaluations = result ?? [];
    this.setIdle();
  }
}
