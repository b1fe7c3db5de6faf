import type { DeliveryAddressEntity } from '../../entity/addresses/delivery_address_entity';

/** An address was saved or deleted, and the page that asked for it may have gone without telling of it. */
export class LateAddressChangeEvent {
  constructor(
    readonly address: DeliveryAddressEntity,
    readonly isDeleted: boolean,
  ) {}
}
