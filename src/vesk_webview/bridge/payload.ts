/**
 * Reads the JSON object in a web page's message. Throws for a wrong type, and the message is then dropped. The errors
 * are logged, so they must not quote the message: it may contain the session.
 */
export class Payload {
  readonly json: Record<string, unknown>;

  constructor(message: string) {
    const json = parse(message);
    if (typeof json !== 'object' || json === null || Array.isArray(json))
      throw new TypeError('The message is no JSON object');
    this.json = json as Record<string, unknown>;
  }

  text(key: string): string | null;
  text(key: string, absent: string): string;
  text(key: string, absent: string | null = null) {
    return this.read(key, absent, value => typeof value === 'string');
  }

  int(key: string): number | null;
  int(key: string, absent: number): number;
  int(key: string, absent: number | null = null) {
    return this.read(key, absent, Number.isSafeInteger);
  }

  bool(key: string, absent: boolean): boolean {
    return this.read(key, absent, value => typeof value === 'boolean');
  }

  /** Any value as a string: pages send ids and phone numbers as strings or as numbers. */
  asText(key: string): string {
    const value = this.json[key] ?? '';
    return typeof value === 'object' ? JSON.stringify(value) : String(value);
  }

  texts(key: string): string[] {
    const value = this.json[key];
    if (!Array.isArray(value) || !value.every(it => typeof it === 'string'))
      throw new TypeError(`"${key}" is no list of texts`);
    return value;
  }

  private read<T>(key: string, absent: T, accepts: (value: unknown) => boolean): T {
    const value = this.json[key] ?? null;
    if (value === null) return absent;
    if (!accepts(value)) throw new TypeError(`"${key}" cannot be of the type ${typeof value}`);
    return value as T;
  }
}

/** Null for invalid JSON. The error of `JSON.parse` would quote the message. */
function parse(message: string): unknown {
  try {
    return JSON.parse(message);
  } catch {
    return null;
  }
}
