import { EventChannel, MethodChannel } from '@/platform/native/channel';
import { int, record, text } from '@/vesk_base/entity/record';

const NAME = 'com.terravo.wechat';
const channel = new MethodChannel(NAME);

/** The result that WeChat reports when the user returns from it. Code 0 means success. */
export class WeChatAnswer extends record({
  /** "share" or "pay". */
  kind: text,
  code: int,
  text,
}) {}

interface WebShare {
  url: string;
  title: string;
  description: string;
  thumbnail: string;
  scene: 'session' | 'timeline';
}

/** One payment, signed by the merchant's server. */
interface PayRequest {
  appId: string;
  partnerId: string;
  prepayId: string;
  packageValue: string;
  nonceStr: string;
  timeStamp: number;
  sign: string;
}

export class WeChat {
  static register = (appId: string, universalLink: string) =>
    channel.invoke('register', { appId, universalLink });
  static isInstalled = () => channel.invoke<boolean>('isInstalled');
  static shareWeb = (share: WebShare) => channel.invoke('shareWeb', { ...share });
  /** Resolves when WeChat has opened. The result comes as an event, or never when the user just switches back. */
  static pay = (request: PayRequest) => channel.invoke('pay', { ...request });
  static listen = (listener: (answer: WeChatAnswer) => void) =>
    new EventChannel(NAME).listen(event => listener(WeChatAnswer.fromJson(event)));
}
