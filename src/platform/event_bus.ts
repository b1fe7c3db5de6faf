import { Emitter, type Unsubscribe } from './emitter';

export type EventClass<E> = abstract new (...args: never[]) => E;

interface Delivery {
  event: object;
  /**
   * The event's number, counted from the app's start. Listeners ignore events that were fired before they were added.
   */
  number: number;
}

/**
 * Carries events between parts of the app that do not know each other. An event is delivered asynchronously, to the
 * listeners that existed when it was fired. Without listeners it is lost.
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
