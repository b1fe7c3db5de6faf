/*
 * Loads the user's services page by page and wraps each record in the bean that a card shows; the
 * base class drives the paging.
 */
import { RefreshListViewStateModel } from '@/vesk_base/view_model/refresh_list_view_state_model';
import { MyServiceListApi } from '../../../api/services/service_list_apis';
import { MineServeBean, ServeType } from '../mine_serve_bean';

export class MyServiceViewModel extends RefreshListViewStateModel<MineServeBean> {
  protected override idOf({ entity }: MineServeBean) {
    return entity.id;
  }

  protected override async loadData({ pageNum }: { pageNum: number }) {
    const params = { page: pageNum, rows: this.pageSize };
    // Without an answer or a list, the page counts as empty.
    const services = await this.answerOf(new MyServiceListApi(), params, { quiet: true });
    return services?.list?.map(it => new MineServeBean(ServeType.DesignType, it)) ?? [];
  }
}
