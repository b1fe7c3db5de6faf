import { anyText, record } from './record';

/** What every request tells the servers about the device. */
export class DeviceInfoEntity extends record({
  osType: anyText,
  appVersion: anyText,
  deviceName: anyText,
  netType: anyText,
  supported32BitAbis: anyText,
  supported64BitAbis: anyText,
  supportedAbis: anyText,
  screenRatio: anyText,
  systemVersion: anyText,
}) {}
