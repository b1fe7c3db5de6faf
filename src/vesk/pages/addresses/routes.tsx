import { notBuilt } from '@/vesk_base/router/not_built';

import type { DeliveryAddressEntity } from '../../entity/addresses/delivery_address_entity';

export interface AddOrEditDeliveryAddressArgs {
  deliveryAddressEntity: DeliveryAddressEntity | null;
}

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/deliveryAddressListPage': { arg: AddOrEditDeliveryAddressArgs | null };
    '/addOrEditDeliveryAddressPage': { arg: AddOrEditDeliveryAddressArgs | null };
  }
}

export const addressesRoutes = [
  notBuilt('/deliveryAddressListPage', '收货地址'),
  notBuilt('/addOrEditDeliveryAddressPage', '编辑收货地址'),
];
