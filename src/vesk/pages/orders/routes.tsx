import { route } from '@/vesk_base/router/vesk_router';

import { RootViewModel } from '../../view_model/root_view_model';
import { GroupOrderDetailPage } from './detail/group_order_detail_page';
import { MyTabOrderPage } from './list/my_tab_order_page';
import { PaySuccessPage } from './pay_success_page';
import { IncomeExpensesRecordPage } from './records/income_expenses_record_page';

export interface MyTabOrderPageArgs {
  /** 0 all, 1 to pay, 2 in progress, 3 completed, 4 cancelled. */
  tabIndex: number;
}

export interface OrderDetailArg {
  orderId: number;
}

export interface PaySuccessArg {
  /** The paid amount in yuan. */
  amount: string;
  orderId: number;
  rootViewModel: RootViewModel;
}

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/myOrderPage': { arg: MyTabOrderPageArgs | null };
    '/myBuyingOrderDetail': { arg: OrderDetailArg };
    '/incomeExpensesRecordPage': { arg: OrderDetailArg };
    '/paySuccessPage': { arg: PaySuccessArg };
  }
}

export const ordersRoutes = [
  route('/myOrderPage', arg => <MyTabOrderPage arg={arg} />),
  route('/myBuyingOrderDetail', arg => <GroupOrderDetailPage arg={arg} />, {
    example: () => ({ orderId: 5002 }),
  }),
  route('/incomeExpensesRecordPage', arg => <IncomeExpensesRecordPage arg={arg} />, {
    example: () => ({ orderId: 5009 }),
  }),
  route('/paySuccessPage', arg => <PaySuccessPage arg={arg} />, {
    example: () => ({ amount: '13172.0', orderId: 5002, rootViewModel: new RootViewModel() }),
  }),
];
