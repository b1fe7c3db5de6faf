const CAPACITY = 100;

/** The most recent keys, at most 99: the hundredth removes the oldest. */
export class LruList {
  private keys: string[] = [];

  add(key: string) {
    if (this.keys.length >= CAPACITY - 1) this.keys.shift();
    this.keys.push(key);
  }

  contains(key: string) {
    return this.keys.includes(key);
  }

  length() {
    return this.keys.length;
  }
}
