import { render, screen } from '@testing-library/react';

import { MyTabOrderInfo, OrderStatus } from '../../../entity/orders/my_tab_order_info';
import { MyTabOrderItem } from './my_tab_order_item';
import { TabOrderPageVM } from './tab_order_page_vm';

test.each([
  [true, ['取消订单', '去支付']],
  [false, ['取消订单']],
])('an unpaid order with `showPaymentEntry: %s` has the buttons %j', (showPaymentEntry, buttons) => {
  const order = MyTabOrderInfo.fromJson({
    orderStatus: 0,
    orderPayRecordVO: { amount: 1 },
    showPaymentEntry,
  });
  const model = new TabOrderPageVM(OrderStatus.all);
  render(<MyTabOrderItem model={model} order={order} onTap={() => {}} onCancel={() => {}} />);
  expect(screen.getAllByRole('button').map(it => it.textContent)).toEqual(buttons);
});
