import type { Unsubscribe } from '@/platform/emitter';
import type { EventClass } from '@/platform/event_bus';
import { Subscriptions } from '@/vesk_base/utils/subscriptions';

/** A group of app-wide event listeners. The page that owns it starts and disposes it. */
export abstract class Binding {
  private readonly subscriptions = new Subscriptions();

  /** Adds the listeners. */
  abstract start(): void;

  dispose() {
    this.subscriptions.end();
  }

  /** Listens to an event of the app until `dispose`. */
  protected on<E extends object>(type: EventClass<E>, handle: (event: E) => unknown) {
    this.subscriptions.on(type, handle);
  }

  /** Calls `stop` on `dispose`. */
  protected addStop(stop: Unsubscribe) {
    this.subscriptions.add(stop);
  }
}
