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

/** How often the server is asked whether the money has come, and the milliseconds in between. */
const ATTEMPTS = 3;
const INTERVAL = 1000;
/** Milliseconds in which a phone brings WeChat to the front; who presses again meanwhile wants no second order. */
const SWITCH_TIME = 2000;
/** Milliseconds for which the server may not know yet of the money that WeChat has taken. */
const NOTICE_TIME = 10 * 60_000;

export const BEING_CONFIRMED = '支付结果确认中，请稍后查看订单';

export enum PaymentOutcome {
  paid = 'PaymentOutcome.paid',
  unpaid = 'PaymentOutcome.unpaid',
  /** The server gives no answer, or does not know yet of what WeChat has taken. */
  unknown = 'PaymentOutcome.unknown',
}

type ShownOrder = Pick<MyTabOrderInfo, 'id' | 'orderStatus'> & {
  orderPayRecordVO: { id: number | null } | null;
};

/** Whether an order that has been begun has no such payment open any more. */
const isPaid = ({ orderStatus, orderPayRecordVO }: ShownOrder, payRecordId: number | null) =>
  (orderStatus === OrderStatus.underWay || orderStatus === OrderStatus.completed) &&
  orderPayRecordVO?.id !== payRecordId;

/** WeChat has said that it has the money, and the server may still hear of it. */
const isOnItsWay = (payment?: WaitingPaymentEntity) => Date.now() < (payment?.takenAt ?? 0) + NOTICE_TIME;

const ownWaiting = () => Global.getWaitingPayments().filter(it => it.userId === Global.getUserId());

const takenBy = (payRecordId: unknown) =>
  ownWaiting().find(it => it.payRecordId === payRecordId && isOnItsWay(it));

type Step = 'creating' | 'atWeChat' | 'asking' | 'over';

/** One payment: the server makes the order, WeChat asks the user for the money, the server tells whether it came. */
export class Payment {
  /** What the server has confirmed. */
  result: QueryAppOrderEntity | null = null;
  /** The user has not seen yet that the order is paid. */
  isNews = true;
  /** The user has left the page that she paid from. */
  isDismissed = false;

  private step: Step = 'creating';
  private order: CreateOrderEntity | null = null;
  private openedAt = 0;
  private readonly userId = Global.getUserId();

  constructor(readonly event: CreateOrderEvent) {}

  /** The user's payments of which she has not heard, because the session or the app has ended in between. */
  static unheard(): Payment[] {
    return ownWaiting().map(it =>
      Payment.again(it, new CreateOrderEvent({ categoryTypeId: it.categoryTypeId ?? 0 })),
    );
  }

  /**
   * For a press on "pay" by which the money would go out twice: WeChat has taken it already, and the server does not
   * know yet. Answers what is to be asked for instead.
   */
  static takenFor(event: CreateOrderEvent): Payment | null {
    const taken = takenBy(event.orderPayRecordDTO?.id);
    return taken ? Payment.again(taken, event) : null;
  }

  /** Whether WeChat has the money for what an order still shows as open. */
  static isTaken({ orderPayRecordVO }: Pick<ShownOrder, 'orderPayRecordVO'>) {
    return !!takenBy(orderPayRecordVO?.id);
  }

  private static again({ orderId, payRecordId }: WaitingPaymentEntity, event: CreateOrderEvent) {
    const payment = new Payment(event);
    payment.order = CreateOrderEntity.fromJson({ id: orderId, payRecordId });
    payment.step = 'atWeChat';
    return payment;
  }

  /** For pages that show orders: what the user reads there is no news any more. */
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

  /** Another payment has to wait. */
  get isUnderWay() {
    if (this.step === 'atWeChat') return Date.now() < this.openedAt + SWITCH_TIME;
    return this.step !== 'over';
  }

  get isWaitingForResult() {
    return this.step === 'atWeChat' && this.isOfThisUser;
  }

  /** Whether an event asks for the same: the same open record, or else any order that has yet to be made. */
  paysFor({ orderPayRecordDTO }: CreateOrderEvent) {
    return orderPayRecordDTO?.id === this.event.orderPayRecordDTO?.id;
  }

  get isAsking() {
    return this.step === 'asking';
  }

  /** Nor is the user on her way out, when a question would go out with a dead session. */
  get isOfThisUser() {
    return this.userId === Global.getUserId() && !UserViewModel.instance.loggedOut;
  }

  /** Answers what the server objects to, if anything. */
  async createOrder(): Promise<string | null> {
    const { success, result, message } = await makeOrder(this.event);
    if (success && result) {
      this.order = result;
      return null;
    }
    this.drop();
    return message;
  }

  /** Completes when the user is at WeChat; fails when she cannot get there. */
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

  /** WeChat's own word is no proof, but after it nobody may say that the payment has failed. */
  hearFromWeChat(isPaid: boolean) {
    if (!isPaid || !this.order || this.result) return;
    // Who has looked into the app in between may pay after all.
    if (this.step === 'over') this.step = 'atWeChat';
    this.remember({ takenAt: Date.now() });
  }

  /** A payment that gets no answer is asked for again when its user next comes. */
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
        // A phone that has just woken up often loses its first request.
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
