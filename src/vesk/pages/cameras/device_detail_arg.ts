import type { DeviceResEntity } from '../../entity/cameras/device_res_entity';

export type OnNameChanged = (name: string, index: number) => void;

/** One camera of the user. Its pages share the one object, so a new name in it is seen by all of them. */
export interface DeviceDetailArg extends Pick<
  DeviceResEntity,
  | 'id'
  | 'equipmentId'
  | 'equipmentName'
  | 'equipmentStatus'
  | 'equipmentDeviceType'
  | 'equipmentBatteryStatus'
  | 'status'
  | 'estateId'
  | 'liveUrl'
  | 'liveAccessToken'
> {
  /** The serial number, to be shown and to be played. */
  deviceNo: string | null;
  deviceSerial: string | null;
  /** The camera's place in the list that opened it. */
  index: number;
  onNameChanged?: OnNameChanged;
}

export const deviceDetailArgOf = (
  record: DeviceResEntity,
  index: number,
  onNameChanged?: OnNameChanged,
): DeviceDetailArg => ({
  id: record.id,
  equipmentId: record.equipmentId,
  equipmentName: record.name,
  equipmentStatus: record.equipmentStatus,
  equipmentDeviceType: record.equipmentDeviceType,
  equipmentBatteryStatus: record.equipmentBatteryStatus,
  status: record.status,
  estateId: record.estateId,
  liveUrl: record.liveUrl,
  liveAccessToken: record.liveAccessToken,
  deviceNo: record.serialNo,
  deviceSerial: record.serialNo,
  index,
  onNameChanged,
});
