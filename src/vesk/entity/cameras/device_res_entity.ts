import { int, record, text } from '@/vesk_base/entity/record';

export enum BindStatus {
  waiting = 0,
  bound = 15,
  unbound = 16,
}

/** A camera on the user's building site. */
export class DeviceResEntity extends record({
  butlerId: int,
  companyId: int,
  createTime: int,
  creatorId: int,
  customerId: int,
  endTime: int,
  endTimeFormat: text,
  equipmentCode: text,
  equipmentId: int,
  /** 1 online, 0 offline. */
  equipmentStatus: int,
  estateId: int,
  estateName: text,
  eventImgUrl: text,
  /** The id of the service record, not of the camera. */
  id: int,
  name: text,
  orderId: int,
  orderNo: text,
  productId: int,
  providerId: int,
  referType: int,
  startTime: int,
  startTimeFormat: text,
  /** A `BindStatus`, or a value that the app does not know. */
  status: int,
  statusName: text,
  updateId: int,
  updateTime: int,
  liveUrl: text,
  /** A secret: never log or show it. */
  liveAccessToken: text,
  serialNo: text,
  equipmentName: text,
  equipmentPhoto: text,
  /** 1 is the main camera, which pans and tilts. */
  equipmentDeviceType: int,
  /** In percent, -1 without a battery. */
  equipmentBatteryStatus: int,
}) {
  get isOnline() {
    return this.status === BindStatus.bound && this.equipmentStatus === 1;
  }

  /** Empty for a status that the app does not know. */
  get statusTitle() {
    if (this.isOnline) return '在线';
    if (this.status === BindStatus.waiting) return '待绑定';
    if (this.status === BindStatus.bound && this.equipmentStatus === 0) return '离线';
    return this.status === BindStatus.unbound ? '已解绑' : '';
  }
}
