import { MyServiceListApi } from '../../../api/services/service_list_apis';
import { AskedListViewModel } from '../../../view_model/asked_list_view_model';
import { MineServeBean, ServeType } from '../mine_serve_bean';

export class MyServiceViewModel extends AskedListViewModel<MineServeBean> {
  protected override async loadData({ pageNum }: { pageNum: number }) {
    const reply = await this.ask(
      new MyServiceListApi(),
      { page: pageNum, rows: this.pageSize },
      { quiet: true },
    );
    return this.rowsOf(
      reply,
      reply.result?.list?.map(it => new MineServeBean(ServeType.DesignType, it)),
    );
  }
}
