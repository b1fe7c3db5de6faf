import type { DeliveryAddressEntity } from '../../entity/addresses/delivery_address_entity';

/** An address was saved or deleted after the page that started it had closed, so it could not return the result. */
export class LateAddressChangeEvent {
  constructor(
    readonly address: DeliveryAddressEntity,
    readonly isDeleted: boolean,
  ) {}
}
