import { md5 } from 'js-md5';

import { VeskUniqueCode } from '@/imei_plugin/vesk_unique_code';
import { device } from '@/platform/device/device';
import { secureStore } from '@/platform/storage/secure_store';

/** Stands for an identifier that is not known. */
const UNKNOWN = '-1';

const IOS_DEVICE_ID_KEY = md5('com.terravo.veskuser');

/** A phone that refuses an identifier, or has none, is no reason to stop. */
const ask = (read: () => Promise<string | null>) => read().catch(() => null);

/** The identifiers of this device, gathered at start-up. */
export class DeviceInfoHelper {
  static readonly instance = new DeviceInfoHelper();

  readonly os = device.osType === 'android' ? '0' : device.osType === 'ios' ? '1' : '2';
  idfa: string | null = UNKNOWN;
  imeiMd5 = UNKNOWN;
  androidIdMd5 = UNKNOWN;
  /** Survives a new installation, since the keychain does. */
  iosDeviceId = UNKNOWN;

  /** What the servers tell this device by. */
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

  /** The servers do not want the OAID any more, though they still expect the field. */
  async getAndroidIOAID(): Promise<string> {
    return UNKNOWN;
  }

  async getChannelName(): Promise<string> {
    return (await ask(VeskUniqueCode.getInstallChannelName)) ?? '';
  }
}
