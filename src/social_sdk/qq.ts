import { EventChannel, MethodChannel } from '@/platform/native/channel';
import { int, record, text } from '@/vesk_base/entity/record';

const NAME = 'com.terravo.qq';
const channel = new MethodChannel(NAME);

/** Code 0 means success. */
class QQAnswer extends record({ code: int, text }) {}

interface WebShare {
  scene: 'chat' | 'zone';
  title: string;
  targetUrl: string;
  imageUrl: string | null;
  summary?: string;
  appName?: string;
}

export class QQ {
  static register = (appId: string, universalLink: string) =>
    channel.invoke('register', { appId, universalLink });
  static isInstalled = () => channel.invoke<boolean>('isInstalled');
  static shareWeb = (share: WebShare) => channel.invoke('shareWeb', { ...share });
  static listen = (listener: (answer: QQAnswer) => void) =>
    new EventChannel(NAME).listen(event => listener(QQAnswer.fromJson(event)));
}
