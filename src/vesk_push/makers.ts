import { MethodChannel } from '@/platform/native/channel';
import { pause } from '@/platform/pause';

/** The phone's maker. The order matters: the native side reports the position in this list. */
export enum PhonePlatform {
  normal = 'PhonePlatform.normal',
  huawei = 'PhonePlatform.huawei',
  xiaomi = 'PhonePlatform.xiaomi',
  oppo = 'PhonePlatform.oppo',
  vivo = 'PhonePlatform.vivo',
  meizu = 'PhonePlatform.meizu',
  ios = 'PhonePlatform.ios',
}

/** The app's keys at the makers' push services. A service without keys is not used. */
export interface MakerKeys {
  xmAppId?: string;
  xmAppKey?: string;
  oppoKey?: string;
  oppoSecret?: string;
  meizuAppId?: string;
  meizuAppKey?: string;
}

/** The push service of a phone maker. */
interface Maker {
  /** The platform's number for the service. */
  serverType: number;
  idName: string;
  register?(keys: MakerKeys): Promise<unknown>;
  readId(keys: MakerKeys): Promise<string | null>;
  unregister(keys: MakerKeys): Promise<unknown>;
}

const huawei = new MethodChannel('vesk_push_hw');
const xiaomi = new MethodChannel('vesk_push_xm');
const oppo = new MethodChannel('vesk_push_oppo');
const vivo = new MethodChannel('vesk_push_vivo');
const meizu = new MethodChannel('vesk_push_meizu');

/** Milliseconds that a service needs for a registration. */
export const REGISTRATION_TIME = 800;

const registerAtXiaomi = ({ xmAppId: appId, xmAppKey: appKey }: MakerKeys) =>
  xiaomi.invoke('init', { appId, appKey });

export const MAKERS: Partial<Record<PhonePlatform, Maker>> = {
  [PhonePlatform.huawei]: {
    serverType: 2,
    idName: '华为token',
    readId: () => huawei.invoke('getToken'),
    unregister: () => huawei.invoke('deleteToken'),
  },
  [PhonePlatform.xiaomi]: {
    serverType: 3,
    idName: '小米RegId',
    register: registerAtXiaomi,
    async readId(keys) {
      if (!keys.xmAppId || !keys.xmAppKey) return null;
      // Register again: the previous user's logout may have unregistered the phone.
      await registerAtXiaomi(keys);
      await pause(REGISTRATION_TIME);
      return xiaomi.invoke('getXmRegId');
    },
    unregister: () => xiaomi.invoke('unInit'),
  },
  [PhonePlatform.oppo]: {
    serverType: 4,
    idName: 'oppoRegId',
    register: ({ oppoKey: appKey, oppoSecret: appSecret }) => oppo.invoke('initOppo', { appSecret, appKey }),
    readId: async keys => (keys.oppoKey && keys.oppoSecret ? oppo.invoke('getOppoRegId') : null),
    unregister: () => oppo.invoke('unInit'),
  },
  [PhonePlatform.vivo]: {
    serverType: 5,
    idName: 'vivoRegId',
    register: () => vivo.invoke('initVivo'),
    readId: () => vivo.invoke('getVivoRid'),
    unregister: () => vivo.invoke('unInit'),
  },
  [PhonePlatform.meizu]: {
    serverType: 6,
    idName: 'meizuRegId',
    readId: () => meizu.invoke('getMeizuRegId'),
    unregister: ({ meizuAppId: appId, meizuAppKey: appKey }) => meizu.invoke('unInit', { appId, appKey }),
  },
};
