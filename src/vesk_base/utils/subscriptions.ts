import { runGuarded } from '@/platform/app/survived_errors';
import type { Unsubscribe } from '@/platform/emitter';
import type { EventClass } from '@/platform/event_bus';
import { LogUtil } from '@/platform/log_util';

import { VeskApplication } from '../vesk_application';

/** Collects the subscriptions of a page, view model or binding, to end all of them with it and avoid leaks. */
export class Subscriptions {
  private readonly stops = new Set<Unsubscribe>();

  /** Returns a function that removes `stop` without calling it. */
  add(stop: Unsubscribe): () => void {
    this.stops.add(stop);
    return () => void this.stops.delete(stop);
  }

  /** Listens to an event of the app. Logs the errors of `handle`, also if it is async. */
  on<E extends object>(type: EventClass<E>, handle: (event: E) => unknown) {
    const guarded = async (event: E) => {
      try {
        await handle(event);
      } catch (error) {
        LogUtil.e(error);
      }
    };
    this.add(VeskApplication.eventBus.on(type, event => void guarded(event)));
  }

  end() {
    const stops = [...this.stops];
    this.stops.clear();
    for (const stop of stops) runGuarded(stop);
  }
}
