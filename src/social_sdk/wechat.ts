import { EventChannel, MethodChannel } from '@/platform/native/channel';
import { int, record, text } from '@/vesk_base/entity/record';

const NAME = 'com.terravo.wechat';
const channel = new MethodChannel(NAME);

/** What WeChat reports when the user comes back from it; code 0 is success. */
export class WeChatAnswer extends record({
  /** Of what: "share" or "pay". */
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

/** What the merchant's server has signed for one payment. */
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
  /** Answers when WeChat has opened. Users may come back from it without an answer. */
  static pay = (request: PayRequest) => channel.invoke('pay', { ...request });
  static listen = (listener: (answer: WeChatAnswer) => void) =>
    new EventChannel(NAME).listen(event => listener(WeChatAnswer.fromJson(event)));
}
