import type { EventClass } from '@/platform/event_bus';
import type { Unsubscribe } from '@/platform/emitter';
import { LogUtil } from '@/platform/log_util';
import { VeskApplication } from '@/vesk_base/vesk_application';

/** Serves some of the app's events for as long as the page that owns it stands. */
export abstract class Binding {
  private readonly stops: Unsubscribe[] = [];

  /** Begins to listen. */
  abstract start(): void;

  dispose() {
    for (const stop of this.stops.splice(0)) stop();
  }

  /** A handler that fails is logged, also when it fails late. */
  protected on<E extends object>(type: EventClass<E>, handle: (event: E) => unknown) {
    const guarded = async (event: E) => {
      try {
        await handle(event);
      } catch (error) {
        LogUtil.e(error);
      }
    };
    this.addStop(VeskApplication.eventBus.on(type, event => void guarded(event)));
  }

  /** Something else that ends with the page. */
  protected addStop(stop: Unsubscribe) {
    this.stops.push(stop);
  }
}
