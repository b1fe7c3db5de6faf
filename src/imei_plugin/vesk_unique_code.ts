import { device } from '@/platform/device/device';
import { MethodChannel } from '@/platform/native/channel';

const channel = new MethodChannel('unique_code');

/** The phone's identifiers, and the store that the app was installed from. Callers handle rejections. */
export class VeskUniqueCode {
  static getImei = () => channel.invoke<string | null>('getImei');
  static getOAID = () => channel.invoke<string | null>('getOAID');
  static getAdvertisingId = () => channel.invoke<string | null>('getIDFA');
  static getInstallChannelName = () => channel.invoke<string | null>('getChannelName');
  /** On iOS the vendor's identifier. */
  static getAndroidId = () => device.readId();
}
