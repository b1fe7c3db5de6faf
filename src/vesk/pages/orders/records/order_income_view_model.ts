import { RefreshListViewStateModel } from '@/vesk_base/view_model/refresh_list_view_state_model';

import { OrderIncomeApi } from '../../../api/orders/order_detail_apis';
import type { IncomeEntity } from '../../../entity/orders/income_entity';

/** The payments and refunds of an order, loaded in one request. */
export class OrderIncomeViewModel extends RefreshListViewStateModel<IncomeEntity> {
  constructor(private readonly orderId: number) {
    super();
  }

  protected override async loadData() {
    return (await this.answerOf(new OrderIncomeApi(), { orderId: this.orderId })) ?? [];
  }
}
