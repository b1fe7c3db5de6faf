import { RefreshListViewStateModel } from '@/vesk_base/view_model/refresh_list_view_state_model';

import { DesignTopicCaseListApi, DesignTopicListApi } from '../../../api/topics/design_topic_apis';
import type { DesignAndCaseEntity } from '../../../entity/topics/design_entities';

/** The base for the two lists of a channel: its topics and its cases. */
export abstract class TopicListVM extends RefreshListViewStateModel<DesignAndCaseEntity> {
  protected abstract readonly api: DesignTopicListApi | DesignTopicCaseListApi;

  constructor(readonly type: number) {
    super();
  }

  protected override async loadData({ pageNum }: { pageNum: number }) {
    const params = { type: this.type, page: pageNum, rows: this.pageSize };
    return (await this.answerOf(this.api, params))?.list ?? [];
  }
}

export class TabDesignVM extends TopicListVM {
  protected override readonly api = new DesignTopicListApi();
}

export class TabCaseVM extends TopicListVM {
  protected override readonly api = new DesignTopicCaseListApi();
}
