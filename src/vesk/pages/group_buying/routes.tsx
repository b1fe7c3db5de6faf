import { route } from '@/vesk_base/router/vesk_router';

import { CustomMaterialPage } from './custom_material_page';
import { GroupBuyingOrderPage } from './group_buying_order_page';
import { GroupBuyingPage } from './group_buying_page';

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/groupBuyingPage': Plain;
    '/groupBuyingOrderDetail': Plain;
    '/customMaterialPage': Plain;
  }
}

export const groupBuyingRoutes = [
  route('/groupBuyingPage', () => <GroupBuyingPage />),
  route('/groupBuyingOrderDetail', () => <GroupBuyingOrderPage />),
  route('/customMaterialPage', () => <CustomMaterialPage />),
];
