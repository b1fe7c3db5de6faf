import { HttpMethod } from '@/wexa_http/options';

import { MyTabOrderInfo } from '../../entity/orders/my_tab_order_info';
import { CreateOrderEntity, QueryAppOrderEntity } from '../../entity/orders/order_payment_entities';
import { type CreateOrderEvent, OrderOrigin } from '../../event/orders/order_events';
import { BaseApi, GetApi } from '../base_api';

type OrderPage = {
  /** The id of the last order that is loaded already; 0 for the first request. */
  lastId: number;
  rows: number;
  orderStatus: number;
};

export class MyTabOrderListInfoApi extends GetApi<MyTabOrderInfo[], OrderPage> {
  override readonly row = MyTabOrderInfo;
  override apiMethod({ lastId, rows, orderStatus }: OrderPage) {
    return `order/list?lastId=${lastId}&rows=${rows}&orderStatus=${orderStatus}`;
  }
}

export class MyOrderStatusApi extends GetApi<{ orderStatus?: number }, { orderId: number }> {
  override apiMethod({ orderId }: { orderId: number }) {
    return `order/queryOrderStatus/${orderId}`;
  }
}

/** Cancels an order in the list of orders. */
export class CancelOrderApi extends BaseApi<unknown, { id: number; orderStatus: number }> {
  override readonly httpMethod = HttpMethod.put;
  override apiMethod({ id, orderStatus }: { id: number; orderStatus: number }) {
    return `order/updateOrderStatus?id=${id}&orderStatus=${orderStatus}`;
  }
}

/** Cancels the order on its own page. This endpoint expects `orderStatus` as a string. */
export class OrderCancelApi extends BaseApi<unknown, { id: number; orderStatus: string }> {
  override readonly httpMethod = HttpMethod.put;
  override apiMethod() {
    return 'order/updateOrderStatus';
  }
}

interface OrderLine {
  productId: string | null;
  number: string | null;
  estateAreaAttributed: boolean | null;
  price: string | null;
}

export interface CreateOrderParams {
  payType: number | string | null;
  actualIncomeAmount?: string;
  /** The open payment of an existing order. The fields below are only for a new order. */
  orderPayRecordDTO?: Record<string, unknown> | null;
  orderDetails?: OrderLine[];
  payRecordType?: string | null;
  receivableAmount?: string | null;
  totalAmount?: string | null;
  estateId?: string | null;
  customerAddressId?: number | null;
  remarks?: string;
  params?: string | { origin: string };
}

export class CreateOrderApi extends BaseApi<CreateOrderEntity, CreateOrderParams> {
  override readonly entity = CreateOrderEntity;
  override apiMethod() {
    return 'order/createAppOrder';
  }

  /** The parameters to pay an existing order. */
  static paramForRecord = (orderPayRecordDTO: Record<string, unknown> | null): CreateOrderParams => ({
    payType: 1,
    orderPayRecordDTO,
    actualIncomeAmount: '',
  });

  /** The parameters depend on the page where the payment starts. */
  static paramForEvent(event: CreateOrderEvent): CreateOrderParams {
    const { payType = null, estateId = null, customerAddressId = null } = event;
    const { productId = null, number = null, totalAmount = null, receivableAmount = null } = event;
    switch (event.categoryTypeId) {
      case OrderOrigin.sheetPayment:
      case OrderOrigin.orderList:
      case OrderOrigin.orderDetail:
        return {
          ...CreateOrderApi.paramForRecord(event.orderPayRecordDTO ?? null),
          actualIncomeAmount: event.getActualIncomeAmount,
        };
      case OrderOrigin.sheet: {
        const line = { productId, number, estateAreaAttributed: false, price: totalAmount };
        return {
          payRecordType: event.getActualIncomeAmount ? '12' : (event.payRecordType ?? null),
          payType,
          orderDetails: [line],
          receivableAmount,
          totalAmount,
          estateId,
          ...extras(event),
          ...(event.params && { params: event.params }),
        };
      }
      default: {
        const line = { productId, number, estateAreaAttributed: null, price: null };
        return {
          orderDetails: [line],
          payType,
          estateId,
          customerAddressId,
          ...extras(event),
          ...(event.params && { params: { origin: event.params } }),
        };
      }
    }
  }
}

const extras = ({ remarks, actualIncomeAmount }: CreateOrderEvent) => ({
  ...(remarks && { remarks }),
  ...(actualIncomeAmount && { actualIncomeAmount }),
});

export class QueryOrderPayResult extends GetApi<QueryAppOrderEntity, { id: string; payRecordId: string }> {
  override readonly entity = QueryAppOrderEntity;
  override apiMethod() {
    return 'order/queryAppOrderPayResult';
  }

  /** The server expects both ids as strings. */
  static params = (id: string, payRecordId: string) => ({ id, payRecordId });
}
