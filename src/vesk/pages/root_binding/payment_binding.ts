import { appLife } from '@/platform/app/app_life';
import { untilForeground } from '@/platform/app/until_foreground';
import type { Unsubscribe } from '@/platform/emitter';
import { LogUtil } from '@/platform/log_util';
import { WeChat, type WeChatAnswer } from '@/social_sdk/wechat';
import { NetworkReturnedEvent } from '@/vesk_base/event/network_returned_event';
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

/** The origins of payments for existing orders. A payment from any other origin creates the order first. */
const PAYS_OLD_ORDER: number[] = [OrderOrigin.sheetPayment, OrderOrigin.orderList, OrderOrigin.orderDetail];

const ASKING = '获取支付结果中…';

/** Milliseconds after a start or login in which a result opens the success page. Later, it only shows a toast. */
const ARRIVAL_TIME = 3000;

const shownPage = () => stack.belowCalls.findLast(it => !it.seeThrough);

/**
 * Shows the outcome of a payment. Marked as important, or the next page's error toast would replace it while offline.
 */
const tellOutcome = (text: string) => ToastUtil.show(text, { isImportant: true, duration: 3000 });

const toText = (value: number | null) => String(value ?? '');

/** Runs every payment of the app, reports its result and opens the page that follows. */
export class PaymentBinding extends Binding {
  /** WeChat's replies from before the root page was open. */
  private static readonly early: WeChatAnswer[] = [];
  private static stopWaiting: Unsubscribe = () => {};

  private payment: Payment | null = null;
  /** The page that the payment was started from. */
  private page?: AppRoute;

  constructor(private readonly root: RootViewModel) {
    super();
  }

  /** Collects WeChat's reply at start-up: the system often kills the app while WeChat is in front. */
  static awaitWeChat() {
    PaymentBinding.stopWaiting = WeChat.listen(it => PaymentBinding.early.push(it));
  }

  override start() {
    this.on(CreateOrderEvent, event => this.pay(event));
    this.on(LoginSuccessEvent, () => this.catchUp());
    // Asks for lost results, but not while the user is paying at WeChat: the server could not know the result yet.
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
    // Asks for the result on every return to the app, since WeChat may send no reply. In split screen the user never
    // leaves the app: there, `hear` asks when WeChat replies.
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
    // The system has killed the app while WeChat was in front: restore the payment.
    if (!this.payment && code === 0)
      [this.payment, this.page] = [Payment.unconfirmed().at(-1) ?? null, shownPage()];
    this.payment?.onWeChatResult(code === 0);
    if (appLife.state === 'resumed') void this.finish();
  }

  private async pay(event: CreateOrderEvent) {
    if (this.payment?.isAsking) return ToastUtil.show(ASKING);
    if (this.payment?.isUnderWay) return;
    const page = shownPage();
    // In split screen the user may have paid already, so ask for the result: a second order would charge twice.
    if (this.payment?.isWaitingForResult && page === this.page && this.payment.paysFor(event))
      return this.finish();
    if (!Global.isLoginUserAccount()) return SignIn.run();
    const taken = Payment.alreadyPaidFor(event);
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
        // The page may show a stale order, paid on another phone or expired: reload it.
        if (PAYS_OLD_ORDER.includes(event.categoryTypeId))
          VeskApplication.eventBus.fire(new NotifyOrderStatusChangedEvent());
        return ToastUtil.showNegativeToast(objection);
      }
      // Neither Android nor iOS lets an app in the background open another one.
      await untilForeground();
      // If the session has ended meanwhile, the user would not learn the result of the payment.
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

  /** Asks the server for the result and reports it, even if the user has closed the loading overlay. */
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
   * Asks again for results that were lost because the session ended, the app was killed or the network failed. Reports
   * successes only: shortly after a login or start (`isArrival`) on the success page, otherwise with a toast.
   */
  private async catchUp({ isArrival = true } = {}) {
    if (this.payment?.isWaitingForResult) await this.finish();
    for (const payment of Payment.unconfirmed()) {
      if (this.payment?.isUnderWay && this.payment.orderId === payment.orderId) continue;
      const askedAt = Date.now();
      if ((await payment.askForResult()) !== PaymentOutcome.paid || !payment.isOfThisUser) continue;
      const hasJustCome = isArrival && payment.isNews && Date.now() - askedAt < ARRIVAL_TIME;
      this.reportSuccess(payment, hasJustCome);
    }
  }

  /** Opens the success page if `hasPage`. Otherwise shows a toast, so as not to cover what the user is doing by now. */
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
      // Without this toast the user might think that the payment has failed, and order again.
      if (outcome === PaymentOutcome.unknown) tellOutcome(BEING_CONFIRMED);
      return;
    }
    if (categoryTypeId === OrderOrigin.sheetPayment && isOnTop(page)) {
      NavigatorUtils.removeRoute(page!);
    } else if (!PAYS_OLD_ORDER.includes(categoryTypeId)) {
      const params: OrderDetailArg = { orderId };
      void NavigatorUtils.push('/myBuyingOrderDetail', { params, replace: isOnTop(page) && page });
      closeSpent(event, page);
      // If the payment succeeds after all, the success page opens from the order's page.
      this.page = shownPage();
    }
    tellOutcome(outcome === PaymentOutcome.unpaid ? '支付失败' : BEING_CONFIRMED);
  }
}

/** Whether `page` is on top, apart from calls, and may be replaced. The root page may never be replaced. */
const isOnTop = (page?: AppRoute) =>
  page !== undefined && page === stack.belowCalls.at(-1) && page.settings.name !== '/root';

/** Closes a checkout after its payment. Each press on "pay" there creates an order, so the user could pay twice. */
function closeSpent({ categoryTypeId }: CreateOrderEvent, page?: AppRoute) {
  if (!page || PAYS_OLD_ORDER.includes(categoryTypeId)) return;
  // After a late result, `page` may be the root page or the order's page. These stay open.
  if (!['/root', '/myBuyingOrderDetail'].includes(page.settings.name)) NavigatorUtils.removeRoute(page);
}

/** Pays the open payment of a quotation, or creates an order for the quotation if there is none. */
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
