/*
 * Gathers facts about the device, app, screen and connection into a `DeviceInfoEntity` and turns
 * them into JSON, which the caller gets and a static field keeps.
 */
import { connectivity } from '@/platform/device/connectivity';
import { device } from '@/platform/device/device';
import { screen } from '@/platform/screen';

import { DeviceInfoEntity } from '../entity/device_info_entity';
import { realText } from './real_text';

export class DeviceUtil {
  /** The last result of `getDeviceInfo`. */
  static deviceInfoStr: string | null = null;

  /** The device and its current connection, as JSON. */
  static async getDeviceInfo(): Promise<string> {
    const connection = await connectivity.current();
    // Connections other than mobile and wifi leave `netType` empty; the ratio puts height before
    // width.
    const info = DeviceInfoEntity.fromJson({
      osType: device.osType,
      appVersion: device.appVersion,
      deviceName: device.name,
      netType: connection === 'mobile' || connection === 'wifi' ? connection : '',
      screenRatio: `${realText(screen.height)}*${realText(screen.width)}`,
      systemVersion: device.systemVersion,
    });
    // Null until a first call gets this far; a failing call keeps the earlier text.
    DeviceUtil.deviceInfoStr = JSON.stringify(info.toJson());
    return DeviceUtil.deviceInfoStr;
  }
}
