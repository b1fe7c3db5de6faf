/** How one field travels between JSON and a record. */
export interface Field<T> {
  read(value: unknown): T;
  write(value: T): unknown;
}

type Fields = Record<string, Field<never>>;
type ValueOf<F> = F extends Field<infer T> ? T : never;
type Values<F extends Fields> = { [K in keyof F]: ValueOf<F[K]> | null };

/** A class whose objects are made from JSON. */
export interface Type<T> {
  new (): T;
  fromJson(json: unknown): T;
}

const plain = <T>(name: string, accepts: (value: unknown) => boolean): Field<T> => ({
  read(value) {
    if (!accepts(value)) throw new TypeError(`${JSON.stringify(value)} is no ${name}`);
    return value as T;
  },
  write: value => value,
});

/** Whole numbers; one beyond the safe range would silently become another id. */
export const int = plain<number>('whole number', Number.isSafeInteger);
export const real = plain<number>('number', value => typeof value === 'number');
export const text = plain<string>('text', value => typeof value === 'string');
export const bool = plain<boolean>('truth value', value => typeof value === 'boolean');
/** Anything, kept as it came. */
export const any = plain<unknown>('value', () => true);

export function list<T>(item: Field<T> | (() => Type<T>)): Field<T[]> {
  const field = typeof item === 'function' ? one(item) : item;
  return {
    read(value) {
      if (!Array.isArray(value)) throw new TypeError(`${JSON.stringify(value)} is no list`);
      return value.map(it => field.read(it));
    },
    write: value => value.map(it => field.write(it)),
  };
}

/** Another record. */
export const one = <T>(type: () => Type<T>): Field<T> => ({
  read: value => type().fromJson(value),
  write: value => (value as { toJson(): unknown }).toJson(),
});

/**
 * The base of a record class. Its fields are named once, with the server's spelling; reading, writing, types and
 * the order of keys follow from that. An absent field is null.
 */
export function record<const F extends Fields>(fields: F) {
  class Base {
    constructor() {
      for (const key of Object.keys(fields)) (this as Record<string, unknown>)[key] = null;
    }

    static fromJson<T extends Base>(this: new () => T, json: unknown): T {
      if (typeof json !== 'object' || json === null || Array.isArray(json))
        throw new TypeError(`${JSON.stringify(json)} is no ${this.name}`);
      const made = new this() as T & Record<string, unknown>;
      for (const [key, field] of Object.entries(fields)) {
        const value = (json as Record<string, unknown>)[key] ?? null;
        try {
          (made as Record<string, unknown>)[key] = value === null ? null : field.read(value);
        } catch (error) {
          throw new TypeError(`${this.name}.${key}: ${(error as Error).message}`);
        }
      }
      return made;
    }

    static listFrom<T extends Base>(this: new () => T, json: unknown): T[] {
      return list(() => this as unknown as Type<T>).read(json);
    }

    toJson(): Record<string, unknown> {
      const values = this as unknown as Record<string, never>;
      return Object.fromEntries(
        Object.entries(fields).map(([key, field]) => [
          key,
          values[key] === null ? null : field.write(values[key]!),
        ]),
      );
    }
  }
  return Base as unknown as {
    new (): Values<F> & { toJson(): Record<string, unknown> };
    fromJson<T>(this: new () => T, json: unknown): T;
    listFrom<T>(this: new () => T, json: unknown): T[];
  };
}
