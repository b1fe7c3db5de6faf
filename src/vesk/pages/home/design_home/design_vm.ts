import { RefreshController } from '@/vesk_base/view_model/refresh_controller';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

import type { DesignInfo } from '../../../entity/home/design_info';

/** The platform has no endpoint for the designers' products yet, so the list stays empty. */
export class DesignVM extends ViewStateModel {
  readonly list: DesignInfo[] = [];
  readonly refreshController = new RefreshController();
  page = 1;

  loadListData() {
    this.getProductList(true);
    this.refreshController.refreshCompleted();
  }

  loadMore() {
    this.getProductList(false);
    this.refreshController.loadComplete();
  }

  private getProductList(isRefresh: boolean) {
    this.page = isRefresh ? 1 : this.page + 1;
  }

  override dispose() {
    this.refreshController.dispose();
    super.dispose();
  }
}
