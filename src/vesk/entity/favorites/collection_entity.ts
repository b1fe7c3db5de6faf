import { int, record } from '@/vesk_base/entity/record';

import { DeviceInfoHelper } from '../../app/device_info_helper';

/** The case or other content that the user likes, collects or views. */
export class CollectionEntity extends record({
  authorId: int,
  bizType: int,
  relationId: int,
  /** The `parentType` of a `ListVideo`. */
  subBizType: int,
}) {
  override toJson() {
    return { ...super.toJson(), equipmentId: DeviceInfoHelper.instance.getEquipmentId() };
  }
}
