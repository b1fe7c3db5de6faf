import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { withSandbox } from '../../../../../sandbox/testing';
import { MyTabOrderInfo, OrderStatus } from '../../../entity/orders/my_tab_order_info';
import { listHeightOf } from '../picker/picker_heights';
import { TabOrderCategoryEntity } from './tab_order_category_entity';
import { TabOrderPageVM } from './tab_order_page_vm';

const sandbox = withSandbox();
const refusal = jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();
let model: TabOrderPageVM | undefined;

afterEach(() => model?.dispose());

async function open(status: OrderStatus) {
  refusal.mockClear();
  await sandbox.signIn('anna');
  model = new TabOrderPageVM(status);
  await model.initData();
  return model;
}

const ids = () => model!.list.map(it => it.id);
const order = (id: number) => model!.list.find(it => it.id === id)!;

test('neither duplicates nor skips orders after failed or overlapping loads', async () => {
  const tab = await open(OrderStatus.all);
  await sandbox.spoil({ path: '/app/order/list', status: 503, times: 2 });
  await tab.customRefresh();
  await tab.loadMore();
  expect([ids().length, tab.refreshController.loadStatus]).toEqual([10, 'failed']);
  await tab.loadMore();
  expect(new Set(ids()).size).toBe(20);

  await Promise.all([tab.refresh(), tab.loadMore()]);
  await sandbox.call('orders', { user: 'anna', count: 1 });
  await tab.loadMore();
  expect([ids().length, new Set(ids()).size, tab.refreshController.loadStatus]).toEqual([26, 26, 'noMore']);
});

test('shows no toast when the refresh on return to the foreground fails, but one after a pull', async () => {
  const tab = await open(OrderStatus.all);
  await sandbox.spoil({ path: '/app/order/list', status: 503, times: 2 });
  await tab.refreshQuietly();
  expect([ids().length, refusal.mock.calls.length]).toEqual([10, 0]);
  await tab.customRefresh();
  expect(refusal).toHaveBeenCalledTimes(1);
});

test('repeats a failed refresh once when the network is back', async () => {
  const tab = await open(OrderStatus.unpaid);
  await sandbox.call('deadline', { orderId: 5001, seconds: 0 });
  await sandbox.spoil({ path: '/app/order/list', status: 503, times: 1 });
  const asked = (await sandbox.requests('order/list')).length;
  // The network is back before the first request has failed.
  void tab.refreshQuietly();
  for (let time = 0; time < 2; time++) await tab.retryFailedRefresh();
  expect(ids()).not.toContain(5001);
  expect(await sandbox.requests('order/list')).toHaveLength(asked + 2);
});

test('shows an order as cancelled at once, and as unpaid again if the request fails', async () => {
  const tab = await open(OrderStatus.unpaid);
  await sandbox.spoil({ path: '/app/order/*', status: 503, times: 2 });
  const cancelling = tab.cancelOrder({ id: 5001 });
  expect(order(5001).orderStatus).toBe(OrderStatus.cancelled);
  await cancelling;
  await tab.changeListData();
  expect([order(5001).orderStatus, refusal.mock.calls.length]).toEqual([OrderStatus.unpaid, 1]);

  for (const id of [5001, 5005]) await tab.cancelOrder({ id });
  await tab.changeListData();
  // Order 5005 is partly paid and cannot be cancelled.
  expect(ids()).toEqual([5005, 5004]);
});

test.each([
  ['shows as cancelled in the list of all orders', OrderStatus.all, 5001, OrderStatus.cancelled],
  ['disappears from the list of unpaid orders', OrderStatus.unpaid, 5001, undefined],
  ['stays unpaid if the server has not cancelled it', OrderStatus.all, 5005, OrderStatus.unpaid],
])('an order whose deadline has passed %s', async (_, filter, orderId, status) => {
  const tab = await open(filter);
  const expired = order(orderId);
  // Moves the order down: a new one takes its position in the list.
  await sandbox.call('orders', { user: 'anna', count: 1 });
  await tab.refresh();
  await sandbox.call('deadline', { orderId, seconds: 0 });
  await tab.checkExpired(expired);
  await tab.checkExpired(expired);
  expect(order(orderId)?.orderStatus).toBe(status);
  expect(tab.list[0]!.orderStatus).toBe(OrderStatus.unpaid);
  expect(await sandbox.requests('queryOrderStatus')).toHaveLength(1);
});

const DUE = { orderPayRecordVO: { amount: 12.5 }, showPaymentEntry: true, remainTime: 1 };

test.each([
  [
    { orderStatus: 0 },
    { isExpanded: true, canCancel: true, hasCountdown: true, amount: 12.5, btnTitle: '去支付' },
  ],
  [
    { orderStatus: 0, totalActualIncomeAmount: 0.01 },
    { canCancel: false, hasCountdown: true },
  ],
  [
    { orderStatus: 0, remainTime: 0, showPaymentEntry: false },
    { hasCountdown: false, btnTitle: '' },
  ],
  [{ orderStatus: 1 }, { isExpanded: true, canCancel: false, hasCountdown: false }],
  [
    { orderStatus: 0, orderPayRecordVO: null },
    { isExpanded: false, canCancel: false, hasCountdown: false },
  ],
  [{ orderStatus: 3 }, { isExpanded: false, amount: 0 }],
])('the card of the order %j has the controls %j', (json, offer) => {
  expect(new TabOrderCategoryEntity(MyTabOrderInfo.fromJson({ ...DUE, ...json }))).toMatchObject(offer);
});

test.each([
  [[0], 193],
  [[1, 3], 390],
  [[2, 2, 2], 607],
  [[1, 1, 1, 1], 538],
])('with orders of %j lines, the order picker is %d design pixels high', (counts, height) => {
  const orders = counts.map(length => ({ orderDetailVOS: Array.from({ length }, () => ({})) }));
  expect(listHeightOf(MyTabOrderInfo.listFrom(orders))).toBe(height);
});
