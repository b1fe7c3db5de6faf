import { RefreshListViewStateModel } from '@/vesk_base/view_model/refresh_list_view_state_model';

import { GetMaterialCustomProductListApi } from '../../api/group_buying/pro_product_list_api';
import type { DesignInfo } from '../../entity/home/design_info';

const CUSTOM_MADE = '12';

/** Custom-made products. */
export class CustomMaterialVM extends RefreshListViewStateModel<DesignInfo> {
  protected override async loadData({ pageNum }: { pageNum: number }) {
    const params = { page: String(pageNum), rows: String(this.pageSize), categoryTypeIds: CUSTOM_MADE };
    return (await this.answerOf(new GetMaterialCustomProductListApi(), params))?.list ?? [];
  }

  /** Only an empty page ends the list; a short one does not. */
  protected override hasMore() {
    return true;
  }
}
