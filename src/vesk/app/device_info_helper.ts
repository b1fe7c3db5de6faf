import { md5 } from 'js-md5';

import { VeskUniqueCode } from '@/imei_plugin/vesk_unique_code';
import { device } from '@/platform/device/device';
import { secureStore } from '@/platform/storage/secure_store';

/** Sent in place of an identifier that is unknown. */
const UNKNOWN = '-1';

const IOS_DEVICE_ID_KEY = md5('com.terravo.veskuser');

/** Null if the phone has no such identifier or does not reveal it. */
const ask = (read: () => Promise<string | null>) => read().catch(() => null);

/** The identifiers of this device, gathered at start-up. */
export class DeviceInfoHelper {
  static readonly instance = new DeviceInfoHelper();

  readonly os = device.osType === 'android' ? '0' : device.osType === 'ios' ? '1' : '2';
  idfa: string | null = UNKNOWN;
  imeiMd5 = UNKNOWN;
  androidIdMd5 = UNKNOWN;
  /** Stored in the keychain, which survives a reinstallation of the app. */
  iosDeviceId = UNKNOWN;

  /** The id by which the servers recognise this device. */
  getEquipmentId() {
    if (device.osType !== 'android') return this.iosDeviceId;
    return [this.imeiMd5, this.androidIdMd5].find(it => it !== UNKNOWN) ?? md5(UNKNOWN);
  }

  async getAdvertisingId() {
    this.idfa = await ask(VeskUniqueCode.getAdvertisingId);
  }

  async getIOSDeviceID(): Promise<string> {
    const kept = await ask(() => secureStore.read(IOS_DEVICE_ID_KEY));
    if (kept) return (this.iosDeviceId = kept);
    const id = await ask(device.readId);
    if (!id) return this.iosDeviceId;
    this.iosDeviceId = id.replaceAll('-', '');
    void secureStore.write(IOS_DEVICE_ID_KEY, this.iosDeviceId).catch(() => {});
    return this.iosDeviceId;
  }

  async getAndroidImei(): Promise<string> {
    const imei = await ask(VeskUniqueCode.getImei);
    return imei ? (this.imeiMd5 = md5(imei)) : UNKNOWN;
  }

  async getAndroidId(): Promise<string> {
    const id = await ask(VeskUniqueCode.getAndroidId);
    return id ? (this.androidIdMd5 = md5(id)) : UNKNOWN;
  }

  /** The servers no longer use the OAID, but still expect the field. */
  async getAndroidIOAID(): Promise<string> {
    return UNKNOWN;
  }

  async getChannelName(): Promise<string> {
    return (await ask(VeskUniqueCode.getInstallChannelName)) ?? '';
  }
}
