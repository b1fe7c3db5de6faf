import { EventChannel, MethodChannel } from '@/platform/channel';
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

export class WeChat {
  static register = (appId: string, universalLink: string) =>
    channel.invoke('register', { appId, universalLink });
  static isInstalled = () => channel.invoke<boolean>('isInstalled');
  static shareWeb = (share: WebShare) => channel.invoke('shareWeb', { ...share });
  static listen = (listener: (answer: WeChatAnswer) => void) =>
    new EventChannel(NAME).listen(event => listener(WeChatAnswer.fromJson(event)));
}
