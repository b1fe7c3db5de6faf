import { IncomeEntity } from '../../entity/orders/income_entity';
import { OrderDetailEntity } from '../../entity/orders/order_detail_entity';
import { GetApi } from '../base_api';

export class OrderDetailApi extends GetApi<OrderDetailEntity, { orderId: number }> {
  override readonly entity = OrderDetailEntity;
  override apiMethod({ orderId }: { orderId: number }) {
    return `order/queryOrderDetail/${orderId}`;
  }
}

/** All payments and refunds of an order. */
export class OrderIncomeApi extends GetApi<IncomeEntity[], { orderId: number }> {
  override readonly row = IncomeEntity;
  override apiMethod() {
    return 'order/queryOrderPayRecords';
  }
}
