import { Emitter, type Unsubscribe } from './emitter';

export type EventClass<E> = abstract new (...args: never[]) => E;

interface Delivery {
  event: object;
  /** The how many-th event of the bus this is. */
  number: number;
}

/**
 * Carries events between parts that do not know each other. An event reaches those who listened when it was
 * fired, after `fire` has returned; fired while nobody listens, it is lost.
 */
export class EventBus {
  private readonly deliveries = new Emitter<Delivery>();
  private fired = 0;

  on<E extends object>(type: EventClass<E>, listener: (event: E) => void): Unsubscribe {
    const firedBefore = this.fired;
    return this.deliveries.listen(({ event, number }) => {
      if (number > firedBefore && event instanceof type) listener(event);
    });
  }

  fire(event: object) {
    const delivery = { event, number: ++this.fired };
    queueMicrotask(() => this.deliveries.emit(delivery));
  }
}
