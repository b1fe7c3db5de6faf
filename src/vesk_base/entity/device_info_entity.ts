import { anyText, record } from './record';

/** The device info that is sent with every request. */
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
