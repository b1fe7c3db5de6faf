import type { Unsubscribe } from '@/platform/emitter';
import type { EventClass } from '@/platform/event_bus';
import { Subscriptions } from '@/vesk_base/utils/subscriptions';

/** Serves some of the app's events for as long as the page that owns it stands. */
export abstract class Binding {
  private readonly subscriptions = new Subscriptions();

  /** Begins to listen. */
  abstract start(): void;

  dispose() {
    this.subscriptions.end();
  }

  /** Hears an event of the app from now until the end. */
  protected on<E extends object>(type: EventClass<E>, handle: (event: E) => unknown) {
    this.subscriptions.on(type, handle);
  }

  /** Something else that ends with this object. */
  protected addStop(stop: Unsubscribe) {
    this.subscriptions.add(stop);
  }
}
