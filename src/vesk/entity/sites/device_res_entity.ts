import { int, record, text } from '@/vesk_base/entity/record';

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
  /** Of the service record, not of the camera. */
  id: int,
  name: text,
  orderId: int,
  orderNo: text,
  productId: int,
  providerId: int,
  referType: int,
  startTime: int,
  startTimeFormat: text,
  /** 0 waits to be bound, 15 bound, 16 unbound. */
  status: int,
  statusName: text,
  updateId: int,
  updateTime: int,
  liveUrl: text,
  /** A secret: never to be logged or shown. */
  liveAccessToken: text,
  serialNo: text,
  equipmentName: text,
  equipmentPhoto: text,
  /** 1 is the main camera, which pans and tilts. */
  equipmentDeviceType: int,
  /** In percent, -1 without a battery. */
  equipmentBatteryStatus: int,
}) {}
