import type { DeviceResEntity } from '../../entity/cameras/device_res_entity';

export type OnNameChanged = (name: string, index: number) => void;

/** One of the user's cameras. Its pages share this object, so that all of them show a new name. */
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
  /** The serial number: `deviceNo` to show, `deviceSerial` for the player. */
  deviceNo: string | null;
  deviceSerial: string | null;
  /** The camera's position in the list that opened it. */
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
