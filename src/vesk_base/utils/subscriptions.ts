import { attempt } from '@/platform/app/survived_errors';
import type { Unsubscribe } from '@/platform/emitter';
import type { EventClass } from '@/platform/event_bus';
import { LogUtil } from '@/platform/log_util';

import { VeskApplication } from '../vesk_application';

/** What a page, a view model or a binding listens to, so that all of it ends with its owner. */
export class Subscriptions {
  private readonly stops = new Set<Unsubscribe>();

  /** Answers what takes it off the list again without calling it. */
  add(stop: Unsubscribe): () => void {
    this.stops.add(stop);
    return () => void this.stops.delete(stop);
  }

  /** A handler that fails is logged, also when it fails late. */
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
    for (const stop of stops) attempt(stop);
  }
}
