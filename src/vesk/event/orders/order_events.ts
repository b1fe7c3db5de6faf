import type { EstateEntity } from '../../entity/houses/estate_entity';

/** Where a payment begins. Every other code is the category of a product from the checkout. */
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
  /** The open payment that is to be paid. */
  orderPayRecordDTO?: Record<string, unknown> | null;
  customerAddressId?: number | null;
}

export interface CreateOrderEvent extends Readonly<OrderRequest> {}

/** Asks for an order to be made, where there is none yet, and paid. */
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
    /** As in `CreateOrderEvent`. */
    readonly categoryTypeId: number,
    /** Nothing more is to be paid for the order. */
    readonly completed: boolean,
  ) {}
}

/** Opens the chat with the customer service about a paid order. */
export class PayGoChatEvent {
  constructor(readonly orderCard: Record<string, unknown>) {}
}

/** The user has chosen the house of an order. */
export class HomeSelectHouseEvent {
  constructor(readonly estate: EstateEntity) {}
}
