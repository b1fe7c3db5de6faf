import type { Unsubscribe } from '@/platform/emitter';
import { LogUtil } from '@/platform/log_util';
import type { Field } from '@/vesk_base/entity/record';

import { sdkCallbacks } from './im_channel';
import {
  callbacks,
  type ImConnectionListener,
  type ImConversationListener,
  type ImGroupListener,
  type ImMessageListener,
  type ImSignalingListener,
} from './listeners';
import { ImConversationManager } from './managers/im_conversation_manager';
import { ImGroupManager } from './managers/im_group_manager';
import { ImInitManager } from './managers/im_init_manager';
import { ImLoginManager } from './managers/im_login_manager';
import { ImMessageManager } from './managers/im_message_manager';
import { ImSignalingManager } from './managers/im_signaling_manager';
import { ImUserManager } from './managers/im_user_manager';

type AnyListener = Record<string, ((payload: unknown) => void) | undefined>;

/** For each callback's name: the kind of listener that receives it, and how its payload is parsed. */
const routes = new Map(
  Object.entries(callbacks).flatMap(([kind, fields]) =>
    Object.entries(fields).map(([name, field]) => [
      name,
      { kind: kind as keyof typeof callbacks, field: field as Field<unknown> },
    ]),
  ),
);

/** The app's only access to the message service's SDK: its methods, grouped in managers, and its callbacks. */
export class ImClient {
  static readonly instance = new ImClient();

  readonly initManager = new ImInitManager();
  readonly loginManager = new ImLoginManager();
  readonly conversationManager = new ImConversationManager();
  readonly messageManager = new ImMessageManager();
  readonly groupManager = new ImGroupManager();
  readonly userManager = new ImUserManager();
  readonly signalingManager = new ImSignalingManager();

  readonly connectionListeners: ImConnectionListener[] = [];
  readonly conversationListeners: ImConversationListener[] = [];
  readonly messageListeners: ImMessageListener[] = [];
  readonly groupListeners: ImGroupListener[] = [];
  readonly signalingListeners: ImSignalingListener[] = [];

  private stopListening: Unsubscribe | null = null;
  /** Callbacks that arrive while the app swaps its listeners; null while they are delivered at once. */
  private held: unknown[] | null = null;

  initTencentListener() {
    this.stopListening ??= this.listen();
    const held = this.held ?? [];
    this.held = null;
    for (const event of held) this.dispatch(event);
  }

  /** Queues callbacks until the next `initTencentListener`: the SDK sends each only once, so messages would be lost. */
  unInitTencentListener() {
    this.held ??= [];
    this.stopListening?.();
    this.stopListening = this.listen();
  }

  addConnectionListener(listener: ImConnectionListener) {
    this.connectionListeners.push(listener);
  }

  removeConnectionListener(listener: ImConnectionListener) {
    remove(this.connectionListeners, listener);
  }

  addConversationListener(listener: ImConversationListener) {
    this.conversationListeners.push(listener);
  }

  removeConversationListener(listener: ImConversationListener) {
    remove(this.conversationListeners, listener);
  }

  addMessageListener(listener: ImMessageListener) {
    this.messageListeners.push(listener);
  }

  removeMessageListener(listener: ImMessageListener) {
    remove(this.messageListeners, listener);
  }

  addGroupListener(listener: ImGroupListener) {
    this.groupListeners.push(listener);
  }

  removeGroupListener(listener: ImGroupListener) {
    remove(this.groupListeners, listener);
  }

  addSignalingListener(listener: ImSignalingListener) {
    this.signalingListeners.push(listener);
  }

  removeSignalingListener(listener: ImSignalingListener) {
    remove(this.signalingListeners, listener);
  }

  private readonly listen = () =>
    sdkCallbacks.listen(event => (this.held ? void this.held.push(event) : this.dispatch(event)));

  /** Drops malformed events. A listener that throws does not block the others. */
  private dispatch(event: unknown) {
    const { name, payload } = event as { name: string; payload: unknown };
    const route = routes.get(name);
    if (!route) return;
    const value = route.field.read(payload);
    const listeners: AnyListener[] = this[`${route.kind}Listeners`] as never;
    for (const listener of [...listeners]) {
      // A previous listener's callback may have removed this one.
      if (!listeners.includes(listener)) continue;
      try {
        listener[name]?.(value);
      } catch (error) {
        LogUtil.e(error);
      }
    }
  }
}

function remove<T>(list: T[], item: T) {
  const index = list.indexOf(item);
  if (index >= 0) list.splice(index, 1);
}
