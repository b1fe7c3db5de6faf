import { LogUtil } from './log_util';

export type Unsubscribe = () => void;

/** Passes values to its listeners, which may be added and removed while a value is emitted. */
export class Emitter<T = void> {
  private listeners: ((value: T) => void)[] = [];

  listen(listener: (value: T) => void): Unsubscribe {
    // Wrapped, so that a function which is added twice is called twice, and can be removed once at a time.
    const entry = (value: T) => listener(value);
    this.listeners = [...this.listeners, entry];
    return () => {
      this.listeners = this.listeners.filter(it => it !== entry);
    };
  }

  emit(value: T) {
    for (const listener of this.listeners) {
      if (!this.listeners.includes(listener)) continue;
      try {
        listener(value);
      } catch (error) {
        LogUtil.e(error instanceof Error ? (error.stack ?? error) : error);
      }
    }
  }

  clear() {
    this.listeners = [];
  }
}

/** An object that notifies its listeners when it has changed. */
export class ChangeNotifier {
  readonly #changes = new Emitter();

  addListener(listener: () => void): Unsubscribe {
    return this.#changes.listen(listener);
  }

  notifyListeners() {
    this.#changes.emit();
  }

  dispose() {
    this.#changes.clear();
  }
}

/** A value that can be observed. Setting it to its current value notifies no listener. */
export class ValueNotifier<T> extends ChangeNotifier {
  #value: T;

  constructor(value: T) {
    super();
    this.#value = value;
  }

  get value() {
    return this.#value;
  }

  set value(value: T) {
    if (value === this.#value) return;
    this.#value = value;
    this.notifyListeners();
  }
}
