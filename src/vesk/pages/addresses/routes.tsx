import { route } from '@/vesk_base/router/vesk_router';

import type { DeliveryAddressEntity } from '../../entity/addresses/delivery_address_entity';
import { AddOrEditDeliveryAddressPage } from './add_or_edit_delivery_address_page';
import { DeliveryAddressListPage } from './delivery_address_list_page';

export interface AddOrEditDeliveryAddressArgs {
  /** For the list: the address in the checkout. For the form: the address to edit. */
  entity?: DeliveryAddressEntity;
  /** True if the checkout has opened this page. */
  fromOrder?: boolean;
  /** True if the checkout has opened the list, and the list has opened this form. */
  returnToOrder?: boolean;
}

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    /** Returns the address for the checkout: an empty record if none is left. */
    '/deliveryAddressListPage': { arg: AddOrEditDeliveryAddressArgs | null; result: DeliveryAddressEntity };
    /** For an order, returns the new address. Otherwise returns true after saving and false after deleting. */
    '/addOrEditDeliveryAddressPage': {
      arg: AddOrEditDeliveryAddressArgs | null;
      result: DeliveryAddressEntity | boolean;
    };
  }
}

export const addressesRoutes = [
  route('/deliveryAddressListPage', arg => <DeliveryAddressListPage arg={arg} />),
  route('/addOrEditDeliveryAddressPage', arg => <AddOrEditDeliveryAddressPage arg={arg} />),
];
