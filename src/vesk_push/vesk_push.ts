import { device } from '@/platform/device/device';
import { LogUtil } from '@/platform/log_util';
import { MethodChannel } from '@/platform/native/channel';
import { pause } from '@/platform/pause';

import { type MakerKeys, MAKERS, PhonePlatform, REGISTRATION_TIME } from './makers';
import { VeskJpush } from './vesk_jpush';

interface PushSettings extends MakerKeys {
  jpushAppKey: string;
  jpushChannel: string;
  jpushProduction: boolean;
  jpushProductionDebug: boolean;
}

/** Where the platform's server sends notifications for this phone. */
export interface PushInfoEntity {
  /** The platform's number for the push service. */
  pushServerType: number;
  /** The phone's registration id at that service. */
  equipmentCode: string | null;
}

const IOS = 1;
/** The phone cannot be reached through its maker's push service. */
const NO_MAKER = 99;

const channel = new MethodChannel('vesk_push');

/** Push notifications through the phone maker's service, and on every phone through JPush. */
export class VeskPush {
  static readonly instance = new VeskPush();

  private settings?: PushSettings;
  private phonePlatform?: PhonePlatform;
  private isReading = false;

  /** Starts push, once; failures are logged. Call it only after the user has accepted the privacy policy. */
  init(settings: PushSettings) {
    if (this.settings) return;
    this.settings = settings;
    this.getPhonePlatform()
      .then(platform => MAKERS[platform]?.register?.(settings))
      .catch(error => LogUtil.e(error));
    const { jpushAppKey, jpushChannel, jpushProduction, jpushProductionDebug } = settings;
    VeskJpush.instance.setJpush(jpushAppKey, jpushChannel, jpushProduction, jpushProductionDebug);
  }

  /** The phone's registration at its maker's service. Null before `init`, and while another call is running. */
  async getPushInfo(): Promise<PushInfoEntity | null> {
    if (!this.settings || this.isReading) return null;
    this.isReading = true;
    try {
      const platform = await this.getPhonePlatform();
      await pause(REGISTRATION_TIME);
      if (platform === PhonePlatform.ios) return { pushServerType: IOS, equipmentCode: null };
      const maker = MAKERS[platform];
      const id = await maker?.readId(this.settings);
      if (maker) LogUtil.v(`${maker.idName}是${id}`);
      return maker && id
        ? { pushServerType: maker.serverType, equipmentCode: id }
        : { pushServerType: NO_MAKER, equipmentCode: null };
    } finally {
      this.isReading = false;
    }
  }

  /** Unregisters the phone at logout. JPush comes first, because the maker's service may fail or hang. */
  async unInitPush() {
    this.isReading = false;
    VeskJpush.instance.unInitJPush();
    if (this.settings) await MAKERS[await this.getPhonePlatform()]?.unregister(this.settings);
  }

  private async getPhonePlatform() {
    return (this.phonePlatform ??= await readPhonePlatform());
  }
}

async function readPhonePlatform(): Promise<PhonePlatform> {
  if (device.osType !== 'android') return PhonePlatform.normal;
  const position = await channel.invoke<number>('getPhonePlatform');
  const platform = Object.values(PhonePlatform)[position];
  if (!platform) throw new RangeError(`No phone maker has the number ${position}`);
  return platform;
}
