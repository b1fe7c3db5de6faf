import { pause } from '@/platform/pause';
import { WeChat } from '@/social_sdk/wechat';
import { TextUtils } from '@/vesk_base/utils/text_utils';

import { makeOrder } from '../api/orders/make_order';
import { QueryOrderPayResult } from '../api/orders/order_apis';
import { Global } from '../config/global';
import { type MyTabOrderInfo, OrderStatus } from '../entity/orders/my_tab_order_info';
import {
  CreateOrderEntity,
  type QueryAppOrderEntity,
  WaitingPaymentEntity,
} from '../entity/orders/order_payment_entities';
import { CreateOrderEvent } from '../event/orders/order_events';
import { UserViewModel } from './user_view_model';

/** How often the server is asked for a payment's result, and the milliseconds in between. */
const ATTEMPTS = 3;
const INTERVAL = 1000;
/** Milliseconds that a phone may need to open WeChat. Until then a second press on "pay" must not create an order. */
const SWITCH_TIME = 2000;
/** Milliseconds that may pass between a payment in WeChat and the moment the server knows of it. */
const NOTICE_TIME = 10 * 60_000;

export const BEING_CONFIRMED = '支付结果确认中，请稍后查看订单';

export enum PaymentOutcome {
  paid = 'PaymentOutcome.paid',
  unpaid = 'PaymentOutcome.unpaid',
  /** The server does not answer, or does not know yet of a payment that WeChat has reported as successful. */
  unknown = 'PaymentOutcome.unknown',
}

type ShownOrder = Pick<MyTabOrderInfo, 'id' | 'orderStatus'> & {
  orderPayRecordVO: { id: number | null } | null;
};

/** True if the order is in progress or completed, and `payRecordId` is not its open payment. */
const isPaid = ({ orderStatus, orderPayRecordVO }: ShownOrder, payRecordId: number | null) =>
  (orderStatus === OrderStatus.underWay || orderStatus === OrderStatus.completed) &&
  orderPayRecordVO?.id !== payRecordId;

/** True if WeChat has reported a success so recently that the server may not know of it yet. */
const isOnItsWay = (payment?: WaitingPaymentEntity) => Date.now() < (payment?.takenAt ?? 0) + NOTICE_TIME;

const ownWaiting = () => Global.getWaitingPayments().filter(it => it.userId === Global.getUserId());

const takenBy = (payRecordId: unknown) =>
  ownWaiting().find(it => it.payRecordId === payRecordId && isOnItsWay(it));

type Step = 'creating' | 'atWeChat' | 'asking' | 'over';

/** One payment: the server creates the order, the user pays in WeChat, and the server confirms the result. */
export class Payment {
  /** The server's confirmation; null until then. */
  result: QueryAppOrderEntity | null = null;
  /** True if the user still has to be told that the order is paid. */
  isNews = true;
  /** True if the user has left the page on which they paid. */
  isDismissed = false;

  private step: Step = 'creating';
  private order: CreateOrderEntity | null = null;
  private openedAt = 0;
  private readonly userId = Global.getUserId();

  constructor(readonly event: CreateOrderEvent) {}

  /** The user's payments without a confirmed result, for example because the app was killed while WeChat was open. */
  static unconfirmed(): Payment[] {
    return ownWaiting().map(it =>
      Payment.again(it, new CreateOrderEvent({ categoryTypeId: it.categoryTypeId ?? 0 })),
    );
  }

  /**
   * Prevents a double payment. If the user has already paid this order in WeChat but the server does not know yet,
   * returns that payment: the app then asks for its result instead of opening WeChat again.
   */
  static alreadyPaidFor(event: CreateOrderEvent): Payment | null {
    const taken = takenBy(event.orderPayRecordDTO?.id);
    return taken ? Payment.again(taken, event) : null;
  }

  /** True if the order still shows a payment as open that WeChat has already reported as successful. */
  static isTaken({ orderPayRecordVO }: Pick<ShownOrder, 'orderPayRecordVO'>) {
    return !!takenBy(orderPayRecordVO?.id);
  }

  private static again({ orderId, payRecordId }: WaitingPaymentEntity, event: CreateOrderEvent) {
    const payment = new Payment(event);
    payment.order = CreateOrderEntity.fromJson({ id: orderId, payRecordId });
    payment.step = 'atWeChat';
    return payment;
  }

  /** Called by pages that show orders: the user needs no message about a payment that they see there as paid. */
  static noteShown(orders: readonly ShownOrder[]) {
    const waiting = Global.getWaitingPayments();
    const unseen = waiting.filter(
      ({ orderId, payRecordId }) => !orders.some(it => it.id === orderId && isPaid(it, payRecordId)),
    );
    if (unseen.length < waiting.length) void Global.saveWaitingPayments(unseen);
  }

  get orderId() {
    return this.order?.id ?? 0;
  }

  /** While true, no other payment may start. */
  get isUnderWay() {
    if (this.step === 'atWeChat') return Date.now() < this.openedAt + SWITCH_TIME;
    return this.step !== 'over';
  }

  get isWaitingForResult() {
    return this.step === 'atWeChat' && this.isOfThisUser;
  }

  /** True if the event is for the same open payment, or if both are for an order that has not been created yet. */
  paysFor({ orderPayRecordDTO }: CreateOrderEvent) {
    return orderPayRecordDTO?.id === this.event.orderPayRecordDTO?.id;
  }

  get isAsking() {
    return this.step === 'asking';
  }

  /** False once another user is signed in, and during a logout, when requests would be sent with an invalid session. */
  get isOfThisUser() {
    return this.userId === Global.getUserId() && !UserViewModel.instance.loggedOut;
  }

  /** Resolves with null on success, otherwise with the server's error message. */
  async createOrder(): Promise<string | null> {
    const { success, result, message } = await makeOrder(this.event);
    if (success && result) {
      this.order = result;
      return null;
    }
    this.drop();
    return message;
  }

  /** Resolves when WeChat has opened, and rejects when it cannot. */
  async openWeChat() {
    this.step = 'atWeChat';
    this.openedAt = Date.now();
    this.remember({ takenAt: null });
    const {
      appid,
      partnerid,
      prepayid,
      package: kind,
      noncestr,
      timestamp,
      sign,
    } = this.order?.wechatPayApp ?? {};
    const timeStamp = TextUtils.getIntByStr(timestamp ?? null);
    if (timeStamp === null) throw new Error(`The order ${this.orderId} cannot be paid at WeChat`);
    const isOpen = await WeChat.pay({
      appId: appid ?? '',
      partnerId: partnerid ?? '',
      prepayId: prepayid ?? '',
      packageValue: kind ?? '',
      nonceStr: noncestr ?? '',
      timeStamp,
      sign: sign ?? '',
    });
    if (isOpen === false) throw new Error('WeChat does not open');
  }

  /** A success reported by WeChat is no proof, but from then on the app must not call the payment failed. */
  onWeChatResult(isPaid: boolean) {
    if (!isPaid || !this.order || this.result) return;
    // The user may have returned to the app without paying, and have paid later: ask for the result again.
    if (this.step === 'over') this.step = 'atWeChat';
    this.remember({ takenAt: Date.now() });
  }

  /** Asks the server for the result. If it stays unknown, `unconfirmed` returns the payment for a later attempt. */
  async askForResult(): Promise<PaymentOutcome> {
    this.step = 'asking';
    const params = QueryOrderPayResult.params(String(this.orderId), String(this.order?.payRecordId));
    try {
      for (let attempt = 1; this.isOfThisUser; attempt++) {
        const { success, result } = await new QueryOrderPayResult().start(params);
        if (result?.isPaid) {
          this.result = result;
          this.isNews = !!this.waiting;
          this.forget();
          return PaymentOutcome.paid;
        }
        // Also retries after an error: a phone that has just woken up often loses its first request.
        if (attempt === ATTEMPTS) {
          if (!success || isOnItsWay(this.waiting)) break;
          this.forget();
          return PaymentOutcome.unpaid;
        }
        await pause(INTERVAL);
      }
      return PaymentOutcome.unknown;
    } finally {
      this.drop();
    }
  }

  drop() {
    this.step = 'over';
  }

  private get waiting() {
    return Global.getWaitingPayments().find(it => it.orderId === this.orderId);
  }

  private remember({ takenAt }: Pick<WaitingPaymentEntity, 'takenAt'>) {
    const { userId, orderId, order } = this;
    this.forget();
    const { categoryTypeId } = this.event;
    const own = { userId, orderId, payRecordId: order?.payRecordId ?? null, categoryTypeId, takenAt };
    void Global.saveWaitingPayments([...Global.getWaitingPayments(), WaitingPaymentEntity.fromJson(own)]);
  }

  private forget() {
    void Global.saveWaitingPayments(Global.getWaitingPayments().filter(it => it.orderId !== this.orderId));
  }
}
