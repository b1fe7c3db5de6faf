import { fakeApp } from '@/platform/app/fake_app';
import { Emitter } from '@/platform/emitter';
import { registerChannelHandler } from '@/platform/native/channel';
import { pause } from '@/platform/pause';
import { WeChat } from '@/social_sdk/wechat';
import { NetworkReturnedEvent } from '@/vesk_base/event/network_returned_event';
import { AppRoute } from '@/vesk_base/router/app_route';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { SpUtil } from '@/vesk_base/utils/sp_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { Response } from '@/wexa_http/response';
import { WexaHttpConfig } from '@/wexa_http/wexa_http_config';
import { Application } from '../../app/application';

import { Global } from '../../config/global';
import { LoginEntity } from '../../entity/login/login_entity';
import { OrderStatus } from '../../entity/orders/my_tab_order_info';
import { LoginSuccessEvent } from '../../event/login/session_events';
import { CreateOrderEvent, DismissPaymentEvent, OrderOrigin } from '../../event/orders/order_events';
import { BEING_CONFIRMED, Payment } from '../../view_model/payment';
import type { RootViewModel } from '../../view_model/root_view_model';
import { UserViewModel } from '../../view_model/user_view_model';
import { GroupOrderDetailViewModel } from '../orders/detail/group_order_detail_view_model';
import { TabOrderPageVM } from '../orders/list/tab_order_page_vm';
import { PaymentBinding } from './payment_binding';

const ORDER = {
  id: 5,
  payRecordId: 6,
  wechatPayApp: { appid: 'a', partnerid: 'b', prepayid: 'c', timestamp: '1700000000', sign: 'd' },
};
const UNPAID = { payStatus: 0 };
const PAID = { payStatus: 1, amount: 89, completed: true };
/** The order as its page shows it after the payment. */
const SHOWN = { id: ORDER.id, orderStatus: OrderStatus.underWay, orderPayRecordVO: null };
/** Stands for a request that fails without a reply. */
const LOST = 'lost';

const stack = VeskApplication.routeObserver;
const events = new Emitter<unknown>();
const root = { getOrderNum: jest.fn() } as unknown as RootViewModel;
let binding: PaymentBinding;

/** The server's replies to the queries for the payment's result. The last one repeats. */
let replies: unknown[];
let asked: string[];
let toasts: unknown[];
let opensWeChat: boolean;
let isInstalled: () => boolean;

const countOf = (path: string) => asked.filter(it => it.includes(path)).length;
const pages = () => stack.routes.map(it => it.settings.name);
const open = (name: string) => {
  const route = new AppRoute({ name, arguments: null }, undefined);
  stack.push(route);
  return route;
};
/** Lets time pass in small steps, so that requests can finish between the timers. */
async function wait(time: number) {
  for (let step = 0; step < 20; step++) await jest.advanceTimersByTimeAsync(time / 20);
}

async function pay(categoryTypeId: number, openRecord?: number) {
  const orderPayRecordDTO = openRecord === undefined ? null : { id: openRecord };
  VeskApplication.eventBus.fire(new CreateOrderEvent({ categoryTypeId, orderPayRecordDTO }));
  await wait(20);
}

async function comeBack(answer?: number) {
  fakeApp.bringToFront(false);
  if (answer !== undefined) events.emit({ kind: 'pay', code: answer, text: '' });
  await wait(20);
}

beforeAll(async () => {
  await SpUtil.getInstance();
  await Global.saveUserAccount(LoginEntity.fromJson({ id: 1001, accessToken: 'x' }));
  registerChannelHandler('com.terravo.wechat', {
    events,
    invoke: method => {
      if (method === 'pay' && opensWeChat) fakeApp.bringToFront(true);
      return method === 'isInstalled' ? isInstalled() : opensWeChat;
    },
  });
});

beforeEach(() => {
  jest.useFakeTimers();
  replies = [PAID];
  [asked, toasts, opensWeChat] = [[], [], true];
  isInstalled = () => true;
  jest.spyOn(console, 'log').mockReturnValue();
  jest.spyOn(ToastUtil, 'show').mockImplementation(text => void toasts.push(text));
  jest.spyOn(WexaHttpConfig.client, 'request').mockImplementation(async ({ url }) => {
    asked.push(url);
    const data = url.includes('createAppOrder') ? ORDER : replies.length > 1 ? replies.shift() : replies[0];
    if (data === LOST) return new Response({});
    return new Response({ success: true, statusCode: 200, body: JSON.stringify({ code: 1, data }) });
  });
  stack.pushAndClear(new AppRoute({ name: '/root', arguments: null }, undefined));
  void Global.saveWaitingPayments([]);
  startBinding();
});

function startBinding() {
  binding?.dispose();
  binding = new PaymentBinding(root);
  binding.start();
}

afterEach(() => {
  binding.dispose();
  jest.useRealTimers();
  jest.restoreAllMocks();
});

const SUCCESS = '/paySuccessPage';
const DETAIL = '/myBuyingOrderDetail';
const CHECKOUT = 3;

test.each([
  { origin: CHECKOUT, server: [UNPAID, PAID], left: ['/root', SUCCESS], toast: [] },
  { origin: CHECKOUT, server: [LOST, PAID], left: ['/root', SUCCESS], toast: [] },
  { origin: CHECKOUT, server: [UNPAID], left: ['/root', DETAIL], toast: ['支付失败'] },
  { origin: CHECKOUT, server: [{}], left: ['/root', DETAIL], toast: ['支付失败'] },
  { origin: CHECKOUT, server: [null], left: ['/root', DETAIL], toast: ['支付失败'] },
  { origin: CHECKOUT, server: [LOST], left: ['/root', DETAIL], toast: ['支付结果确认中，请稍后查看订单'] },
  { origin: OrderOrigin.sheetPayment, server: [UNPAID], left: ['/root'], toast: ['支付失败'] },
  { origin: OrderOrigin.sheetPayment, server: [PAID], left: ['/root', SUCCESS], toast: [] },
  { origin: OrderOrigin.orderList, server: [UNPAID], left: ['/root', '/page'], toast: ['支付失败'] },
  { origin: OrderOrigin.orderList, server: [PAID], left: ['/root', '/page', SUCCESS], toast: [] },
])(
  'if the server replies $server, a payment of type $origin leads to the pages $left and the toasts $toast',
  async ({ origin, server, left, toast }) => {
    replies = server;
    open('/page');
    await pay(origin);
    await comeBack();
    await wait(3000);
    expect(pages()).toEqual(left);
    expect(toasts).toEqual(toast);
    expect(countOf('queryAppOrderPayResult')).toBeLessThanOrEqual(3);

    await comeBack();
    expect(pages()).toEqual(left);
  },
);

test.each([
  { origin: CHECKOUT, server: PAID, left: ['/root', SUCCESS] },
  { origin: OrderOrigin.orderList, server: PAID, left: ['/root', '/page', SUCCESS] },
  { origin: CHECKOUT, server: UNPAID, left: ['/root', DETAIL] },
])(
  'a payment that ends during a phone call leaves the pages $left open below the call',
  async ({ origin, server, left }) => {
    replies = [server];
    open('/page');
    await pay(origin);
    const call = NavigatorUtils.pushRoute('call', () => null, { outlastsPages: true });
    await comeBack();
    await wait(3000);
    expect(pages()).toEqual([...left, 'call']);
    NavigatorUtils.removeRoute(call);
    expect(pages()).toEqual(left);
  },
);

test('reports no failure when WeChat has the money but the server does not know of it yet', async () => {
  replies = [UNPAID];
  await pay(CHECKOUT);
  await comeBack(0);
  await wait(3000);
  expect(toasts).toEqual(['支付结果确认中，请稍后查看订单']);
});

test.each([
  ['', () => {}],
  [
    ', even if the storage is full',
    () =>
      jest.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
        throw new Error('QuotaExceededError');
      }),
  ],
])('does not charge again while the server does not know of the payment yet%s', async (_, prepare) => {
  prepare();
  replies = [UNPAID];
  open('/page');
  await pay(CHECKOUT);
  await comeBack(0);
  await wait(3000);
  toasts = [];
  await pay(OrderOrigin.orderDetail, ORDER.payRecordId);
  await wait(3000);
  expect([countOf('createAppOrder'), toasts]).toEqual([1, ['支付结果确认中，请稍后查看订单']]);
  expect(pages()).toEqual(['/root', DETAIL]);

  replies = [PAID];
  await pay(OrderOrigin.orderDetail, ORDER.payRecordId);
  expect([countOf('createAppOrder'), pages()]).toEqual([1, ['/root', SUCCESS]]);
});

test('does not cancel an order that WeChat has the money for', async () => {
  replies = [UNPAID];
  await pay(CHECKOUT);
  await comeBack(0);
  await wait(3000);
  const unpaid = {
    id: ORDER.id,
    orderStatus: OrderStatus.unpaid,
    orderPayRecordVO: { id: ORDER.payRecordId },
    orderDetailVOS: [{}],
  };
  const [detail, list] = [new GroupOrderDetailViewModel(ORDER.id), new TabOrderPageVM(OrderStatus.unpaid)];
  replies = [unpaid, [unpaid], null];
  await Promise.all([detail.initData().then(() => list.refresh()), wait(100)]);
  toasts = [];
  await Promise.all([detail.orderCancel(), list.cancelOrder(ORDER), wait(100)]);
  expect(countOf('updateOrderStatus')).toBe(0);
  expect(list.list[0]!.orderStatus).toBe(OrderStatus.unpaid);
  expect(toasts).toEqual([BEING_CONFIRMED, BEING_CONFIRMED]);
});

test.each([
  ['after the root page has opened', true],
  ['before the root page has opened', false],
])(
  "does not charge again when the system has killed the app and WeChat's reply arrives %s",
  async (_, hasRoot) => {
    replies = [UNPAID];
    await pay(OrderOrigin.orderList, ORDER.payRecordId);
    binding.dispose();
    PaymentBinding.awaitWeChat();
    if (hasRoot) startBinding();
    await comeBack(0);
    if (!hasRoot) startBinding();
    await wait(4000);
    expect(toasts).toEqual(['支付结果确认中，请稍后查看订单']);
    for (const orders of [1, 2]) {
      await pay(OrderOrigin.orderList, ORDER.payRecordId);
      await wait(4000);
      expect(countOf('createAppOrder')).toBe(orders);
      // By now the server would know of the payment, so the app may create another order.
      await jest.advanceTimersByTimeAsync(600_000);
    }
    await comeBack();
  },
);

test('if the reply with the result was lost, asks again when the user returns to the app', async () => {
  replies = [LOST];
  await pay(OrderOrigin.orderList);
  await comeBack(0);
  await wait(4000);
  [replies, toasts] = [[UNPAID], []];
  await comeBack();
  await wait(4000);
  expect(toasts).toEqual([]);
  replies = [PAID];
  for (let time = 0; time < 2; time++) await comeBack();
  expect([pages(), toasts]).toEqual([['/root'], ['支付成功']]);
});

test('shows "being confirmed" if the checkout is closed offline, and the success when online again', async () => {
  replies = [LOST];
  const page = open('/shopTogether');
  await pay(CHECKOUT);
  await comeBack(0);
  stack.popUntil(it => it === page);
  stack.remove(page);
  VeskApplication.eventBus.fire(new DismissPaymentEvent());
  await wait(4000);
  expect([pages(), toasts]).toEqual([['/root'], [BEING_CONFIRMED]]);
  replies = [PAID];
  VeskApplication.eventBus.fire(new NetworkReturnedEvent());
  await wait(100);
  expect(toasts).toEqual([BEING_CONFIRMED, '支付成功']);
});

test('does not open WeChat from the background, but when the user returns to the app', async () => {
  const openWeChat = jest.spyOn(WeChat, 'pay');
  VeskApplication.eventBus.fire(new CreateOrderEvent({ categoryTypeId: CHECKOUT }));
  fakeApp.bringToFront(true);
  await wait(1000);
  expect([countOf('createAppOrder'), openWeChat.mock.calls.length]).toEqual([1, 0]);
  await comeBack();
  expect([openWeChat.mock.calls.length, toasts]).toEqual([1, []]);
  await comeBack();
});

test('reports a success that follows a reported failure', async () => {
  replies = [UNPAID, UNPAID, UNPAID, PAID];
  open('/page');
  await pay(CHECKOUT);
  await comeBack();
  await wait(3000);
  expect(toasts).toEqual(['支付失败']);
  await comeBack(0);
  expect(pages()).toEqual(['/root', SUCCESS]);
  await comeBack(0);
  expect(pages()).toEqual(['/root', SUCCESS]);
});

test('creates no second order when the first was paid without a reply from WeChat', async () => {
  // Split screen: the app stays in the foreground.
  jest.spyOn(fakeApp, 'bringToFront').mockReturnValue();
  open('/page');
  await pay(CHECKOUT);
  await wait(3000);
  await pay(CHECKOUT);
  expect(countOf('createAppOrder')).toBe(1);
  expect(pages()).toEqual(['/root', SUCCESS]);
});

test('pays another order of the same list instead of asking for the result of the first', async () => {
  jest.spyOn(fakeApp, 'bringToFront').mockReturnValue();
  open('/myOrderPage');
  for (const [record, orders] of [
    [1, 1],
    [2, 2],
    [2, 2],
  ] as const) {
    await pay(OrderOrigin.orderList, record);
    expect(countOf('createAppOrder')).toBe(orders);
    await wait(3000);
  }
});

test('does not open WeChat when the session ends while the order is created', async () => {
  const session = jest.replaceProperty(UserViewModel.instance, 'loggedOut', true);
  await pay(CHECKOUT);
  expect(countOf('createAppOrder')).toBe(1);
  expect(fakeApp.isInFront).toBe(false);
  session.restore();
});

test.each([
  ['signs in again', () => VeskApplication.eventBus.fire(new LoginSuccessEvent())],
  ['starts the app again', () => startBinding()],
])(
  'if the session expires during a payment, reports the result when the same user %s, and to nobody else',
  async (_, comeAgain) => {
    replies = [LOST];
    await pay(CHECKOUT);
    await comeBack();
    const session = jest.replaceProperty(UserViewModel.instance, 'loggedOut', true);
    await wait(4000);
    session.restore();
    await Application.logout();
    expect([countOf('queryAppOrderPayResult'), pages(), toasts]).toEqual([1, ['/root'], []]);

    replies = [PAID];
    for (const { id, outcome } of [
      { id: 1002, outcome: ['/root'] },
      { id: 1001, outcome: ['/root', SUCCESS] },
      { id: 1001, outcome: ['/root', SUCCESS] },
    ]) {
      await Global.saveUserAccount(LoginEntity.fromJson({ id, accessToken: 'x' }));
      comeAgain();
      await wait(100);
      expect(pages()).toEqual(outcome);
    }
  },
);

test('a payment that was started from the root page does not replace that page', async () => {
  replies = [UNPAID];
  await pay(CHECKOUT);
  await comeBack();
  await wait(3000);
  expect(pages()).toEqual(['/root', DETAIL]);

  stack.popUntil(() => false);
  await pay(OrderOrigin.sheetPayment);
  await comeBack();
  await wait(3000);
  expect(pages()).toEqual(['/root']);
});

test('another press during a payment creates no second order', async () => {
  replies = [UNPAID, UNPAID, PAID];
  open('/page');
  for (let press = 0; press < 2; press++)
    VeskApplication.eventBus.fire(new CreateOrderEvent({ categoryTypeId: 3 }));
  await wait(20);
  await pay(CHECKOUT);
  await comeBack();
  await NavigatorUtils.maybePop();
  await pay(CHECKOUT);
  expect(toasts).toEqual(['获取支付结果中…']);
  expect(countOf('createAppOrder')).toBe(1);
  await wait(3000);
  expect(pages()).toEqual(['/root', SUCCESS]);
});

test.each([
  { seen: 'nothing', shown: [], toast: ['支付成功'] },
  {
    seen: 'another payment of the order',
    shown: [{ ...SHOWN, orderPayRecordVO: { id: 6 } }],
    toast: ['支付成功'],
  },
  { seen: 'the order as paid', shown: [SHOWN], toast: [] },
])('a late success shows the toasts $toast if the user has already seen $seen', async ({ shown, toast }) => {
  replies = [UNPAID, PAID];
  const page = open('/page');
  await pay(CHECKOUT);
  await comeBack();
  await NavigatorUtils.maybePop();
  stack.remove(page);
  open('/other');
  Payment.noteShown(shown);
  await wait(3000);
  expect(pages()).toEqual(['/root', '/other']);
  expect(toasts).toEqual(toast);
});

test.each([
  { server: PAID, left: ['/root', '/other'] },
  { server: UNPAID, left: ['/root', '/other', DETAIL] },
])(
  'closes the checkout after its payment even if another page covers it, and leaves the pages $left',
  async ({ server, left }) => {
    replies = [server];
    open('/shopTogether');
    await pay(CHECKOUT);
    const back = comeBack(0);
    open('/other');
    await back;
    await wait(3000);
    expect(pages()).toEqual(left);
  },
);

test('after a restart, a slow reply about a success shows only a toast if another page is open', async () => {
  replies = [LOST];
  await pay(CHECKOUT);
  await comeBack();
  await wait(4000);
  stack.popUntil(() => false);
  replies = [LOST, LOST, PAID];
  toasts = [];
  const ask = jest.spyOn(WexaHttpConfig.client, 'request');
  const answer = ask.getMockImplementation()!;
  ask.mockImplementation(request => pause(1000).then(() => answer(request)));
  startBinding();
  open('/other');
  await wait(6000);
  expect([pages(), toasts]).toEqual([['/root', '/other'], ['支付成功']]);
});

test('reports no failure to a user who has left the checkout', async () => {
  replies = [UNPAID];
  const page = open('/shopTogether');
  await pay(CHECKOUT);
  await comeBack();
  await NavigatorUtils.maybePop();
  stack.remove(page);
  VeskApplication.eventBus.fire(new DismissPaymentEvent());
  await wait(3000);
  expect(pages()).toEqual(['/root']);
  expect(toasts).toEqual([]);
});

test.each([
  () => false,
  () => {
    throw new Error('The SDK does not answer');
  },
])('creates no order when WeChat is missing or its SDK fails', async answer => {
  isInstalled = answer;
  await pay(CHECKOUT);
  expect(toasts).toEqual(['请检查是否安装微信！']);
  expect(asked).toEqual([]);

  isInstalled = () => true;
  await pay(CHECKOUT);
  expect(countOf('createAppOrder')).toBe(1);
  await comeBack();
});

test('shows the order at once if WeChat does not open', async () => {
  replies = [UNPAID];
  opensWeChat = false;
  open('/page');
  await pay(CHECKOUT);
  await wait(3000);
  expect(pages()).toEqual(['/root', DETAIL]);
  await pay(CHECKOUT);
  expect(countOf('createAppOrder')).toBe(2);
});
