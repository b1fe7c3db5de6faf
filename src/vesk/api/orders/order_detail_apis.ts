import { HttpMethod } from '@/wexa_http/options';

import { IncomeEntity } from '../../entity/orders/income_entity';
import { OrderDetailEntity } from '../../entity/orders/order_detail_entity';
import { BaseApi } from '../base_api';

export class OrderDetailApi extends BaseApi<OrderDetailEntity, { orderId: number }> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod({ orderId }: { orderId: number }) {
    return `order/queryOrderDetail/${orderId}`;
  }
  override onExtractResult(data: unknown) {
    return OrderDetailEntity.fromJson(data);
  }
}

/** All payments and refunds of an order. */
export class OrderIncomeApi extends BaseApi<IncomeEntity[], { orderId: number }> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'order/queryOrderPayRecords';
  }
  override onExtractResult(data: unknown) {
    return Array.isArray(data) ? IncomeEntity.listFrom(data) : [];
  }
}
