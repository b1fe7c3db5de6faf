import type { DeliveryAddressEntity } from '../../entity/addresses/delivery_address_entity';

/** Fired when an address is saved or deleted after its page has closed, since that cannot return the result then. */
export class LateAddressChangeEvent {
  constructor(
    readonly address: DeliveryAddressEntity,
    readonly isDeleted: boolean,
  ) {}
}
