import { device } from '@/platform/device/device';
import type { Unsubscribe } from '@/platform/emitter';
import { LogUtil } from '@/platform/log_util';
import { type ChannelError, EventChannel, MethodChannel } from '@/platform/native/channel';
import { pause } from '@/platform/pause';

/** A notification or a message, as the service delivers it. */
export type PushMessage = Record<string, unknown>;

interface Listeners {
  onReceiveNotification(message: PushMessage): void;
  onOpenNotification(message: PushMessage): void;
  onReceiveMessage(message: PushMessage): void;
}

interface AliasBinding {
  jpushAlias: string;
  onUploadError(type: string, message: string, code: string, imId: null, alias: string): void;
  /** Called with the alias that the service has accepted. */
  bindAlias(alias: string): void;
}

const BIND_ATTEMPTS = 20;
/** Seconds. Each retry waits one second longer; the first one waits `FIRST_DELAY` + 1. */
const FIRST_DELAY = 3;

const channel = new MethodChannel('jpush');
const events = new EventChannel('jpush');

/** JPush, the push service for phones of all makers. */
export class VeskJpush {
  static readonly instance = new VeskJpush();

  private stopListening: Unsubscribe = () => {};
  /** Kept after a success, so that there is no second binding before the logout. */
  private binding: AliasBinding | null = null;
  private retryDelaySeconds = FIRST_DELAY;

  setJpush(appKey: string, channelName: string, production: boolean, debug: boolean) {
    this.tell('setup', { appKey, channel: channelName, production, debug });
  }

  /** Replaces the listeners that were set before. */
  setJpushListener(listeners: Listeners) {
    this.stopListening();
    this.stopListening = events.listen(event => {
      const { type, message } = event as { type: keyof Listeners; message: PushMessage };
      listeners[type]?.(message);
    });
  }

  setJpushBadget({ badge }: { badge: number }) {
    this.tell('setBadge', { badge });
  }

  clearAllNotification() {
    this.tell('clearAllNotifications');
  }

  clearNotification({ notificationId }: { notificationId: number }) {
    if (device.osType === 'android') this.tell('clearNotification', { notificationId });
  }

  /** Switches sound, alert and badge of iOS's notifications. The first call asks the user for the permission. */
  iosApplyPushAuthority(isShow: boolean, { delayedSeconds = 0 } = {}) {
    if (device.osType !== 'ios') return;
    const apply = () => this.tell('applyPushAuthority', { sound: isShow, alert: isShow, badge: isShow });
    if (delayedSeconds) setTimeout(apply, delayedSeconds * 1000);
    else apply();
  }

  /** Registers this phone for the user's notifications. Further calls are ignored until the logout. */
  bindJpushAlias(binding: AliasBinding) {
    if (this.binding) return;
    this.binding = binding;
    void this.bind(binding);
  }

  /** Ends the binding. Pending retries and late replies are then ignored. */
  unInitJPush() {
    this.binding = null;
    this.retryDelaySeconds = FIRST_DELAY;
  }

  private async bind(binding: AliasBinding) {
    const { jpushAlias: alias, onUploadError, bindAlias } = binding;
    for (let attempt = 0; attempt < BIND_ATTEMPTS; attempt++) {
      try {
        const answer = await channel.invoke<{ alias?: string }>('setAlias', { alias });
        if (this.binding === binding && answer.alias !== undefined) bindAlias(answer.alias);
        return;
      } catch (error) {
        if (this.binding !== binding) return;
        const { code, message } = error as Partial<ChannelError>;
        // Retries only errors of the push service, which have a code. Others, such as a missing SDK, would recur.
        if (code === undefined) return LogUtil.e(error);
        onUploadError('JPUSH', message ?? '', code, null, alias);
      }
      await pause(++this.retryDelaySeconds * 1000);
      if (this.binding !== binding) return;
    }
    this.binding = null;
  }

  /** Does not wait for the SDK; a failure is only logged. */
  private tell(method: string, args?: Record<string, unknown>) {
    channel.invoke(method, args).catch(error => LogUtil.e(error));
  }
}
