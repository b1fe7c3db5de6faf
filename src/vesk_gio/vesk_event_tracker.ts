import { LogUtil } from '@/platform/log_util';
import { MethodChannel } from '@/platform/native/channel';

/** The keys of an event's attributes end in "_var", those of a user's in "_ppl". */
type Attributes = Record<string, unknown>;

const channel = new MethodChannel('growing_io');

/** Sends usage events to the analytics service. Failures are logged, never thrown. */
export class VeskEventTracker {
  static trackCustomEvent = (eventId: string, variable: Attributes) =>
    send('trackCustomEvent', { eventId, variable });

  static setLoginUserId = (userId: string) => send('setLoginUserId', { userId });
  static cleanLoginUserId = () => send('cleanLoginUserId');
  static setLoginUserAttributes = (attributes: Attributes) => send('setLoginUserAttributes', { attributes });
}

async function send(method: string, args?: Record<string, unknown>): Promise<void> {
  await channel.invoke(method, args).catch(error => LogUtil.e(error));
}
