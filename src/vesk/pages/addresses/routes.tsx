import { route } from '@/vesk_base/router/vesk_router';

import type { DeliveryAddressEntity } from '../../entity/addresses/delivery_address_entity';
import { AddOrEditDeliveryAddressPage } from './add_or_edit_delivery_address_page';
import { DeliveryAddressListPage } from './delivery_address_list_page';

export interface AddOrEditDeliveryAddressArgs {
  /** For the list the address that the checkout shows, for the editor the one to edit. */
  entity?: DeliveryAddressEntity;
  /** The checkout has opened the page. */
  fromOrder?: boolean;
  /** The list has opened the editor, and the checkout the list. */
  returnToOrder?: boolean;
}

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    /** An empty record says that no address is left. */
    '/deliveryAddressListPage': { arg: AddOrEditDeliveryAddressArgs | null; result: DeliveryAddressEntity };
    /** A new address for an order; else true when it is saved, false when it is deleted. */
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
