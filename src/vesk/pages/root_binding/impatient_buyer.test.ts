import { fakeApp } from '@/platform/app/fake_app';
import { Emitter } from '@/platform/emitter';
import { registerChannelHandler } from '@/platform/native/channel';
import { pause } from '@/platform/pause';
import { overlay } from '@/platform/view/overlay_host';
import { AppRoute } from '@/vesk_base/router/app_route';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { SpUtil } from '@/vesk_base/utils/sp_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { Response } from '@/wexa_http/response';
import { WexaHttpConfig } from '@/wexa_http/wexa_http_config';

import { Global } from '../../config/global';
import { LoginEntity } from '../../entity/login/login_entity';
import { OrderStatus } from '../../entity/orders/my_tab_order_info';
import { CreateOrderEvent, OrderOrigin } from '../../event/orders/order_events';
import { PaymentBinding } from './payment_binding';

// Simulates users who buy one chair on a bad network, with random faults. Each must pay once and see the success.

const BUYERS = 40;
const CHAIR = { productId: '41', number: '4' };

interface Order {
  id: number;
  charges: number;
  /** True once the server knows of the payment. */
  isPaid: boolean;
}

interface Asked {
  url: string;
  body?: { orderPayRecordDTO?: { id: number } };
  query?: { id?: string };
}

const stack = VeskApplication.routeObserver;
const weChat = new Emitter<unknown>();
const recordOf = ({ id }: Order) => ({ id: id + 100, orderId: id, amount: 5 });

let random: () => number;
let orders: Order[];
let lastId = 0;
/** The order that WeChat asks the user to pay now. */
let bill: Order | undefined;
let hasHeard: boolean;
let story: string[];
let binding: PaymentBinding | undefined;

const chance = (share: number) => random() < share;
const open = (name: string) => stack.push(new AppRoute({ name, arguments: null }, undefined));

/** A seeded random generator, so that each buyer meets the same faults in every run. */
function dice(seed: number) {
  let state = seed * 7919;
  return () => (state = (state * 16_807 + 1) % 2_147_483_647) / 2_147_483_647;
}

function answerTo({ url, body, query }: Asked): object {
  if (url.includes('order/list'))
    return {
      data: orders
        .filter(it => !it.isPaid)
        .map(it => ({
          id: it.id,
          orderStatus: OrderStatus.unpaid,
          orderPayRecordVO: recordOf(it),
          orderDetailVOS: [{ productId: 41, number: '4' }],
        })),
    };
  if (url.includes('queryAppOrderPayResult')) {
    const order = orders.find(it => String(it.id) === query?.id);
    return { data: { payStatus: Number(order?.isPaid), amount: 5, completed: true } };
  }
  let order = orders.find(it => recordOf(it).id === body?.orderPayRecordDTO?.id);
  if (order?.isPaid) return { code: 400, message: '该笔款项已支付' };
  if (!order) orders.push((order = { id: ++lastId, charges: 0, isPaid: false }));
  const wechatPayApp = { timestamp: '1700000000', prepayid: String(order.id) };
  return { data: { id: order.id, payRecordId: recordOf(order).id, wechatPayApp } };
}

/** Answers the app's requests. A quarter of the requests or their replies get lost. */
async function serve(asked: Asked) {
  await pause(random() * (chance(0.2) ? 6000 : 300));
  const [isLost, isDone] = [chance(0.25), chance(0.5)];
  const answer = isLost && !isDone ? {} : answerTo(asked);
  story.push(`${asked.url.split('/').at(-1)} ${isLost ? 'lost' : JSON.stringify(answer)}`);
  if (isLost) return new Response({});
  return new Response({ success: true, statusCode: 200, body: JSON.stringify({ code: 1, ...answer }) });
}

function startApp() {
  binding?.dispose();
  stack.pushAndClear(new AppRoute({ name: '/root', arguments: null }, undefined));
  binding = new PaymentBinding({ getOrderNum: () => {} } as never);
  binding.start();
}

/** The user pays or not, and returns with or without a reply from WeChat, sometimes to an app that was killed. */
async function payOrNot(order: Order) {
  const pays = chance(0.7);
  const brings = { word: chance(0.7), killed: chance(0.2) };
  story.push(`${pays ? 'PAYS' : 'does not pay'} ${order.id}, ${JSON.stringify(brings)}`);
  if (pays) {
    order.charges++;
    // The server may learn of the payment late. Until then only WeChat's reply tells of it.
    setTimeout(() => (order.isPaid = true), brings.word && chance(0.4) ? random() * 30_000 : 0);
  }
  await pause(500);
  bill = undefined;
  if (brings.killed) startApp();
  if (brings.word) weChat.emit({ kind: 'pay', code: pays ? 0 : -2, text: '' });
  fakeApp.bringToFront(false);
}

function buy(request: Partial<CreateOrderEvent>) {
  const common = { categoryTypeId: 3, payType: '1', estateId: '', remarks: '', customerAddressId: 0 };
  VeskApplication.eventBus.fire(new CreateOrderEvent({ ...common, ...request }));
}

async function doNext() {
  if (bill) return payOrNot(bill);
  const { settings, seeThrough } = stack.top!;
  // There are two kinds of loading overlay: the user cannot close the first, and sometimes closes the second.
  if (overlay.entries.length) return;
  if (seeThrough) return chance(0.2) ? NavigatorUtils.maybePop() : undefined;
  const order = orders.at(-1);
  if (settings.name === '/paySuccessPage' || order?.isPaid) hasHeard = true;
  else if (settings.name === '/shopTogether') buy(CHAIR);
  else if (order) buy({ categoryTypeId: OrderOrigin.orderList, orderPayRecordDTO: recordOf(order) });
  else open('/shopTogether');
}

beforeAll(async () => {
  await SpUtil.getInstance();
  await Global.saveUserAccount(LoginEntity.fromJson({ id: 1001, accessToken: 'x' }));
  registerChannelHandler('com.terravo.wechat', {
    events: weChat,
    invoke(method, { prepayId }) {
      if (method === 'pay') {
        bill = orders.find(it => String(it.id) === prepayId);
        fakeApp.bringToFront(true);
      }
      return true;
    },
  });
});

test('an impatient buyer on a bad network pays exactly once and sees the success', async () => {
  jest.useFakeTimers();
  jest.spyOn(console, 'log').mockReturnValue();
  jest.spyOn(ToastUtil, 'showNegativeToast').mockReturnValue();
  jest.spyOn(ToastUtil, 'show').mockImplementation(text => {
    story.push(String(text));
    hasHeard ||= text === '支付成功';
  });
  jest.spyOn(WexaHttpConfig.client, 'request').mockImplementation(request => serve(request as Asked));

  for (let buyer = 1; buyer <= BUYERS; buyer++) {
    random = dice(buyer);
    [orders, bill, hasHeard, story] = [[], undefined, false, [`Buyer ${buyer}`]];
    void Global.saveWaitingPayments([]);
    startApp();
    for (let step = 0; step < 100 && !hasHeard; step++) {
      void doNext();
      const time = chance(0.3) ? 4000 : 600;
      for (let part = 0; part < 10; part++) await jest.advanceTimersByTimeAsync(time / 10);
    }
    const outcome = {
      orders: orders.length,
      charges: orders.reduce((sum, it) => sum + it.charges, 0),
      hasHeard,
    };
    if (outcome.orders !== 1 || outcome.charges !== 1 || !hasHeard)
      throw new Error([...story, JSON.stringify(outcome)].join('\n'));
  }
}, 120_000);
