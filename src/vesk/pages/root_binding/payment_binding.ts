import { appLife } from '@/platform/app/app_life';
import { untilInFront } from '@/platform/app/until_in_front';
import type { Unsubscribe } from '@/platform/emitter';
import { LogUtil } from '@/platform/log_util';
import { WeChat, type WeChatAnswer } from '@/social_sdk/wechat';
import type { AppRoute } from '@/vesk_base/router/app_route';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { underLoading } from '@/vesk_base/widgets/loading/under_loading';
import { VeskLoading } from '@/vesk_base/widgets/loading/vesk_loading';
import { NotifyOrderStatusChangedEvent } from '@/vesk_im/event/channel_event';
import type { ChatArg } from '@/vesk_im/pages/chat/routes';
import { VeskIM } from '@/vesk_im/vesk_im';
import { QuotationSheetEvent } from '@/vesk_webview/event/web_events';

import { SignIn } from '../../app/sign_in';
import { Global } from '../../config/global';
import { QuotationSheetEntity } from '../../entity/orders/order_payment_entities';
import { NetworkReturnedEvent } from '../../event/app/network_returned_event';
import { LoginSuccessEvent } from '../../event/login/session_events';
import {
  CreateOrderEvent,
  DismissPaymentEvent,
  OrderOrigin,
  OrderPaySuccessEvent,
  PayGoChatEvent,
} from '../../event/orders/order_events';
import { BEING_CONFIRMED, Payment, PaymentOutcome } from '../../view_model/payment';
import type { RootViewModel } from '../../view_model/root_view_model';
import type { OrderDetailArg, PaySuccessArg } from '../orders/routes';
import { Binding } from './binding';

const stack = VeskApplication.routeObserver;

/** The order was there before the payment, and its page or list shows it. */
const PAYS_OLD_ORDER: number[] = [OrderOrigin.sheetPayment, OrderOrigin.orderList, OrderOrigin.orderDetail];

const ASKING = '获取支付结果中…';

/** Milliseconds after which a user who has just come is doing something else. */
const ARRIVAL_TIME = 3000;

const shownPage = () => stack.belowCalls.findLast(it => !it.seeThrough);

const toText = (value: number | null) => String(value ?? '');

/** Carries out every payment of the app and leads on from it. */
export class PaymentBinding extends Binding {
  /** What WeChat has said before there was a root page. */
  private static readonly early: WeChatAnswer[] = [];
  private static stopWaiting: Unsubscribe = () => {};

  private payment: Payment | null = null;
  /** The page that the payment was begun on. */
  private page?: AppRoute;

  constructor(private readonly root: RootViewModel) {
    super();
  }

  /** The system often ends the app while WeChat is in front, which then starts it anew with its answer. */
  static awaitWeChat() {
    PaymentBinding.stopWaiting = WeChat.listen(it => PaymentBinding.early.push(it));
  }

  override start() {
    this.on(CreateOrderEvent, event => this.pay(event));
    this.on(LoginSuccessEvent, () => this.catchUp());
    // Not while she is at WeChat: there the question would come too early.
    this.on(
      NetworkReturnedEvent,
      () => !this.payment?.isWaitingForResult && this.catchUp({ isArrival: false }),
    );
    void this.catchUp();
    this.on(QuotationSheetEvent, ({ sheet }) =>
      VeskApplication.eventBus.fire(orderFor(QuotationSheetEntity.fromJson(sheet))),
    );
    this.on(DismissPaymentEvent, () => {
      if (this.payment?.isAsking) this.payment.isDismissed = true;
    });
    this.on(PayGoChatEvent, ({ orderCard }) =>
      VeskIM.instance.enterCustomerServiceConversation({ floatData: orderCard as ChatArg['floatData'] }),
    );
    // Users come back from WeChat with an answer or without one; with both apps on the screen they never left.
    this.addStop(
      appLife.listen(state => {
        if (state !== 'resumed') return;
        void (this.payment?.isWaitingForResult ? this.finish() : this.catchUp({ isArrival: false }));
      }),
    );
    PaymentBinding.stopWaiting();
    this.addStop(WeChat.listen(it => this.hear(it)));
    for (const it of PaymentBinding.early.splice(0)) this.hear(it);
  }

  private hear({ kind, code }: WeChatAnswer) {
    if (kind !== 'pay') return;
    // The system may have ended the app while WeChat was in front.
    if (!this.payment && code === 0)
      [this.payment, this.page] = [Payment.unheard().at(-1) ?? null, shownPage()];
    this.payment?.hearFromWeChat(code === 0);
    if (appLife.state === 'resumed') void this.finish();
  }

  private async pay(event: CreateOrderEvent) {
    if (this.payment?.isAsking) return ToastUtil.show(ASKING);
    if (this.payment?.isUnderWay) return;
    const page = shownPage();
    // WeChat may stand beside the app, and the money may be there: a second order would take it twice.
    if (this.payment?.isWaitingForResult && page === this.page && this.payment.paysFor(event))
      return this.finish();
    if (!Global.isLoginUserAccount()) return SignIn.run();
    const taken = Payment.takenFor(event);
    const payment = (this.payment = taken ?? new Payment(event));
    this.page = page;
    if (taken) return this.finish();

    const hideLoading = VeskLoading.show();
    try {
      if (!(await WeChat.isInstalled().catch(error => LogUtil.e(error)))) {
        payment.drop();
        return ToastUtil.show('请检查是否安装微信！');
      }
      const objection = await payment.createOrder();
      if (objection !== null) {
        // Its page may be behind: paid on another phone meanwhile, or run out.
        if (PAYS_OLD_ORDER.includes(event.categoryTypeId))
          VeskApplication.eventBus.fire(new NotifyOrderStatusChangedEvent());
        return ToastUtil.showNegativeToast(objection);
      }
      // No system lets an app that is behind others open one.
      await untilInFront();
      // Whoever has lost the session meanwhile would not hear what became of the money.
      if (!payment.isOfThisUser) return payment.drop();
    } catch (error) {
      payment.drop();
      throw error;
    } finally {
      hideLoading();
    }
    await payment.openWeChat().catch(error => {
      LogUtil.e(error);
      return this.finish();
    });
  }

  /** Reports what became of the payment, also when the user no longer looks at the loading layer. */
  private async finish() {
    const { payment, page } = this;
    if (!payment?.isWaitingForResult) return;
    const asking = payment.askForResult();
    const isAwaited = (await underLoading(asking, { msg: ASKING, over: page })) !== null;
    const outcome = await asking;
    if (!payment.isOfThisUser) return;
    if (outcome !== PaymentOutcome.paid) return this.reportFailure(payment, page, outcome);
    const isStillThere = page === shownPage() && (isAwaited || payment.isNews);
    this.reportSuccess(payment, isStillThere, page);
  }

  /**
   * Asks for payments whose session, app or network has ended before the answer. Only success is still news, and it
   * gets its page only from a user who has just arrived.
   */
  private async catchUp({ isArrival = true } = {}) {
    if (this.payment?.isWaitingForResult) await this.finish();
    for (const payment of Payment.unheard()) {
      if (this.payment?.isUnderWay && this.payment.orderId === payment.orderId) continue;
      const askedAt = Date.now();
      if ((await payment.askForResult()) !== PaymentOutcome.paid || !payment.isOfThisUser) continue;
      const hasJustCome = isArrival && payment.isNews && Date.now() - askedAt < ARRIVAL_TIME;
      this.reportSuccess(payment, hasJustCome);
    }
  }

  /** Its page never covers what the user does by now instead of waiting; then she reads of it in passing. */
  private reportSuccess({ event, orderId, result, isNews }: Payment, hasPage: boolean, page?: AppRoute) {
    const { categoryTypeId } = event;
    const amount = result!.getAmount;
    const completed = result!.completed ?? false;
    const params: PaySuccessArg = { amount, orderId, rootViewModel: this.root };
    const staysOpen =
      categoryTypeId === OrderOrigin.orderList || (categoryTypeId === OrderOrigin.orderDetail && !completed);
    if (hasPage)
      void NavigatorUtils.push('/paySuccessPage', { params, replace: !staysOpen && isOnTop(page) && page });
    else if (isNews) ToastUtil.show('支付成功');
    closeSpent(event, page);
    void this.root.getOrderNum();
    VeskApplication.eventBus.fire(new OrderPaySuccessEvent(amount, orderId, categoryTypeId, completed));
  }

  private reportFailure(
    { event, orderId, isDismissed }: Payment,
    page: AppRoute | undefined,
    outcome: PaymentOutcome,
  ) {
    const { categoryTypeId } = event;
    if (!PAYS_OLD_ORDER.includes(categoryTypeId)) void this.root.getOrderNum();
    if (isDismissed) {
      closeSpent(event, page);
      // Whoever takes it for a failure may buy the same once more.
      if (outcome === PaymentOutcome.unknown) ToastUtil.show(BEING_CONFIRMED);
      return;
    }
    if (categoryTypeId === OrderOrigin.sheetPayment && isOnTop(page)) {
      NavigatorUtils.removeRoute(page!);
    } else if (!PAYS_OLD_ORDER.includes(categoryTypeId)) {
      const params: OrderDetailArg = { orderId };
      void NavigatorUtils.push('/myBuyingOrderDetail', { params, replace: isOnTop(page) && page });
      closeSpent(event, page);
      // There she may hear that it has worked after all.
      this.page = shownPage();
    }
    ToastUtil.show(outcome === PaymentOutcome.unpaid ? '支付失败' : BEING_CONFIRMED);
  }
}

/** Whether the page is still the one that the user looks at. The root page never gives way to another. */
const isOnTop = (page?: AppRoute) =>
  page !== undefined && page === stack.belowCalls.at(-1) && page.settings.name !== '/root';

/** A page that makes an order at each press must not wait beneath another one to have the same paid again. */
function closeSpent({ categoryTypeId }: CreateOrderEvent, page?: AppRoute) {
  if (!page || PAYS_OLD_ORDER.includes(categoryTypeId)) return;
  // Who hears late of the payment has its order's page open instead.
  if (!['/root', '/myBuyingOrderDetail'].includes(page.settings.name)) NavigatorUtils.removeRoute(page);
}

/** Pays what a quotation has open, or else all of it. */
function orderFor(sheet: QuotationSheetEntity) {
  const { orderPayRecordVO, productId, receivableAmount, totalAmount, estateId, params } = sheet;
  const common = { payType: '1', remarks: '', customerAddressId: 0 };
  if (orderPayRecordVO)
    return new CreateOrderEvent({
      ...common,
      categoryTypeId: OrderOrigin.sheetPayment,
      orderPayRecordDTO: orderPayRecordVO.toJson(),
      actualIncomeAmount: '',
      estateId: '',
      params: '',
    });
  return new CreateOrderEvent({
    ...common,
    categoryTypeId: OrderOrigin.sheet,
    payRecordType: '1',
    productId: toText(productId),
    actualIncomeAmount: sheet.getActualIncomeAmount,
    estateId: toText(estateId),
    number: '1',
    receivableAmount: toText(receivableAmount),
    totalAmount: toText(totalAmount),
    params: params ?? '',
  });
}
