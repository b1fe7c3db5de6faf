import { notBuilt } from '@/vesk_base/router/not_built';

export interface DesignerSettlePageArg {
  /** -1 for an application that is yet to be written. */
  applyId: number;
}

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/designerSettlePage': { arg: DesignerSettlePageArg };
  }
}

export const settleRoutes = [notBuilt('/designerSettlePage', '设计师入驻')];
