import { LogUtil } from './log_util';

export type Unsubscribe = () => void;

/** A typed source of values. Listeners may come and go while a value is on its way. */
export class Emitter<T = void> {
  private listeners: ((value: T) => void)[] = [];

  listen(listener: (value: T) => void): Unsubscribe {
    // Wrapped, so that one function subscribed twice counts twice and leaves once at a time.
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

/** An object that tells its listeners when something about it has changed. */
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

/** One value that can be watched; setting it to what it is already tells nobody. */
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
