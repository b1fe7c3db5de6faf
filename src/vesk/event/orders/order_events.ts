import type { EstateEntity } from '../../entity/houses/estate_entity';

/** The page where a payment starts. All other codes are product categories of the checkout. */
export enum OrderOrigin {
  /** A quotation sheet with an open payment. */
  sheetPayment = 9977,
  sheet = 9978,
  orderList = 9979,
  orderDetail = 9980,
}

interface OrderRequest {
  /** An `OrderOrigin`, or the category of the product. */
  categoryTypeId: number;
  payRecordType?: string | null;
  payType?: string | null;
  productId?: string | null;
  actualIncomeAmount?: string | null;
  estateId?: string | null;
  number?: string | null;
  remarks?: string | null;
  receivableAmount?: string | null;
  totalAmount?: string | null;
  params?: string | null;
  /** The open payment to be paid. */
  orderPayRecordDTO?: Record<string, unknown> | null;
  customerAddressId?: number | null;
}

export interface CreateOrderEvent extends Readonly<OrderRequest> {}

/** Requests the payment of an order, and its creation if it does not exist yet. */
export class CreateOrderEvent {
  constructor(request: OrderRequest) {
    Object.assign(this, request);
  }

  get getActualIncomeAmount() {
    const { actualIncomeAmount } = this;
    return !actualIncomeAmount || actualIncomeAmount === '0' ? '' : actualIncomeAmount;
  }
}

/** The user has left the checkout. */
export class DismissPaymentEvent {}

export class OrderPaySuccessEvent {
  constructor(
    /** In yuan. */
    readonly amount: string,
    readonly orderId: number,
    /** The same codes as in `CreateOrderEvent`. */
    readonly categoryTypeId: number,
    /** The order is completely paid. */
    readonly completed: boolean,
  ) {}
}

/** Asks the lists of orders to load again after a cancellation. */
export class RefreshOrderListsEvent {}

/** Opens the chat with the customer service about a paid order. */
export class PayGoChatEvent {
  constructor(readonly orderCard: Record<string, unknown>) {}
}

/** The user has chosen the house of an order. */
export class HomeSelectHouseEvent {
  constructor(readonly estate: EstateEntity) {}
}
