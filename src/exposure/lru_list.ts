const CAPACITY = 100;

/** The latest keys, at most 99: the oldest leaves before there would be a hundredth. */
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
