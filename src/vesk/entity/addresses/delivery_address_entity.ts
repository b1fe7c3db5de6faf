import { bool, int, record, text } from '@/vesk_base/entity/record';

/** One entry of the user's address book. */
export class DeliveryAddressEntity extends record({
  address: text,
  areaId: int,
  areaName: text,
  cityId: int,
  cityName: text,
  /** The address that a checkout starts with. */
  defaulted: bool,
  deleted: bool,
  id: int,
  phone: text,
  provinceId: int,
  provinceName: text,
  receiver: text,
  remarks: text,
  /** 0 none, 1 home, 2 company, 3 school. */
  tag: int,
  tagName: text,
  braskId: int,
}) {
  /** False for a record without an id, which means that there is no address. */
  get isSet() {
    return !!this.id;
  }

  get regionText() {
    return [this.provinceName, this.cityName, this.areaName].join('');
  }
}
