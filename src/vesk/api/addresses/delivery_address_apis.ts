/*
 * Describes the requests that read and change the user's delivery addresses. Each class supplies a
 * path, a verb where the inherited one does not fit, and the entity for the reply: `row` when the
 * reply is a list, `entity` when it is a single address. Requests that leave their reply `unknown`
 * name neither.
 */
import { HttpMethod } from '@/wexa_http/options';

import { DeliveryAddressEntity } from '../../entity/addresses/delivery_address_entity';
import { BaseApi, GetApi } from '../base_api';

type ById = { id: number | null };

/** The server expects the region's ids as strings. */
export type AddressForm = {
  address: string;
  areaId: string | null;
  cityId: string | null;
  provinceId: string | null;
  phone: string;
  receiver: string;
  tag: number;
  defaulted: boolean;
};

export class DeliveryAddressApi extends GetApi<DeliveryAddressEntity[]> {
  override readonly row = DeliveryAddressEntity;
  override apiMethod() {
    return 'customerAddress/list';
  }
}

/** The address list for a checkout. Select the checkout's address with `DeliverySetAddressApi` first. */
export class DeliveryAddressWithSelectApi extends DeliveryAddressApi {
  /**
   * Only the path differs from the parent; the GET verb and the row type are inherited.
   */
  override apiMethod() {
    return 'customerAddress/listWithSelect';
  }
}

/**
 * The reply is typed as a list of addresses, not as the selected one alone.
 */
export class DeliverySetAddressApi extends BaseApi<DeliveryAddressEntity[], ById> {
  override readonly httpMethod = HttpMethod.put;
  override readonly row = DeliveryAddressEntity;
  override apiMethod() {
    return 'customerAddress/setSelect';
  }
}

export class SaveDeliveryApi extends BaseApi<DeliveryAddressEntity, AddressForm> {
  override readonly entity = DeliveryAddressEntity;
  override apiMethod() {
    return 'customerAddress/save';
  }
}

/**
 * The form is not partial: the type requires the unchanged fields as well, together with the id.
 */
export class UpdateAddressApi extends BaseApi<unknown, AddressForm & ById> {
  override readonly httpMethod = HttpMethod.put;
  override apiMethod() {
    return 'customerAddress/update';
  }
}

export class DeleteAddressApi extends BaseApi<unknown, ById> {
  override readonly httpMethod = HttpMethod.delete;
  /**
   * The id becomes part of the path, so id 7 gives `customerAddress/deleteById/7`.
   */
  override apiMethod({ id }: ById) {
    return `customerAddress/deleteById/${id}`;
  }
}

export class SetDefaultAddressApi extends BaseApi<unknown, ById> {
  override readonly httpMethod = HttpMethod.put;
  override apiMethod({ id }: ById) {
    return `customerAddress/setDefault/${id}`;
  }
}

/** The user's default address, if there is one. */
export class CustomerAddressApi extends GetApi<DeliveryAddressEntity> {
  override readonly entity = DeliveryAddressEntity;
  override apiMethod() {
    return 'customerAddress/queryDefaultAddress';
  }
}
