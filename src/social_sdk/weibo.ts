/*
 * Connects the app to the native Weibo module. Commands go out over a method channel, and results
 * come back on an event channel of the same name, decoded into an answer before the listener gets
 * them.
 */
import { EventChannel, MethodChannel } from '@/platform/native/channel';
import { int, record, text } from '@/vesk_base/entity/record';

const NAME = 'com.terravo.weibo';
const channel = new MethodChannel(NAME);

/** Code 0 means success, -1 cancelled by the user. */
class WeiboAnswer extends record({ code: int, text }) {}

export class Weibo {
  static register = (appKey: string, universalLink: string) =>
    channel.invoke('register', { appKey, universalLink, scopes: ['all'] });
  static isInstalled = () => channel.invoke<boolean>('isInstalled');
  static shareText = (text: string) => channel.invoke('shareText', { text });
  static listen = (listener: (answer: WeiboAnswer) => void) =>
    new EventChannel(NAME).listen(event => listener(WeiboAnswer.fromJson(event)));
}
