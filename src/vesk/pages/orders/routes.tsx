import { notBuilt } from '@/vesk_base/router/not_built';

import type { RootViewModel } from '../../view_model/root_view_model';

export interface MyTabOrderPageArgs {
  /** 0 all, 1 to pay, 2 in progress, 3 completed, 4 cancelled. */
  index: number;
}

export interface OrderDetailArg {
  orderId: number;
}

export interface PaySuccessArg {
  /** In yuan. */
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
  notBuilt('/myOrderPage', '我的订单'),
  notBuilt('/myBuyingOrderDetail', '订单详情'),
  notBuilt('/incomeExpensesRecordPage', '收支记录'),
  notBuilt('/paySuccessPage', '支付成功'),
];
