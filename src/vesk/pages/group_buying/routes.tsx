import { notBuilt } from '@/vesk_base/router/not_built';

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/groupBuyingPage': Plain;
    '/groupBuyingOrderDetail': Plain;
    '/customMaterialPage': Plain;
  }
}

export const groupBuyingRoutes = [
  notBuilt('/groupBuyingPage', '团购'),
  notBuilt('/groupBuyingOrderDetail', '团购订单'),
  notBuilt('/customMaterialPage', '定制主材'),
];
