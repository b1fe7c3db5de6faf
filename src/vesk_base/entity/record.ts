/** Converts one field between JSON and a record. */
export interface Field<T> {
  read(value: unknown): T;
  write(value: T): unknown;
  /** The field's name in the JSON, where it differs from the record's. */
  key?: string;
  /** True if the field is left out of the JSON while it is null. Otherwise the JSON contains the null. */
  isOptional?: boolean;
  /** Replaces a null in a list; without it, one null makes the whole list fail. */
  blank?: T;
}

type Fields = Record<string, Field<unknown>>;
type ValueOf<F> = F extends Field<infer T> ? T : never;
type Values<F extends Fields> = { -readonly [K in keyof F]: ValueOf<F[K]> | null };

/** A class whose objects are made from JSON. */
export interface Type<T> {
  new (): T;
  fromJson(json: unknown): NoInfer<T>;
}

const plain = <T>(name: string, accepts: (value: unknown) => boolean): Field<T> => ({
  read(value) {
    if (!accepts(value)) throw new TypeError(`${JSON.stringify(value)} is no ${name}`);
    return value as T;
  },
  write: value => value,
});

/** Whole numbers. Throws for those outside the safe range: a larger id would silently be rounded to another one. */
export const int = plain<number>('whole number', Number.isSafeInteger);
export const real = plain<number>('number', value => typeof value === 'number');
export const text: Field<string> = {
  ...plain('text', value => typeof value === 'string'),
  blank: '',
};
export const bool = plain<boolean>('truth value', value => typeof value === 'boolean');
/** Any value as a string, for fields that the servers send sometimes as a number and sometimes as a string. */
export const anyText: Field<string> = {
  read: value => (typeof value === 'object' ? JSON.stringify(value) : String(value)),
  write: value => value,
};
/** Any value, unchanged. */
export const any = plain<unknown>('value', () => true);

export function list<T>(item: Field<T> | (() => Type<T>)): Field<T[]> {
  const field = typeof item === 'function' ? one(item) : item;
  return {
    read(value) {
      if (!Array.isArray(value)) throw new TypeError(`${JSON.stringify(value)} is no list`);
      return value.map(it => (it === null && field.blank !== undefined ? field.blank : field.read(it)));
    },
    write: value => value.map(it => field.write(it)),
  };
}

/** A field that has the name `key` in the JSON. */
export const named = <T>(key: string, field: Field<T>): Field<T> => ({ ...field, key });

/** A field that is left out of the JSON while it is null. */
export const optional = <T>(field: Field<T>): Field<T> => ({ ...field, isOptional: true });

/** A nested record. Takes a function, since the class may be defined further down. */
export const one = <T>(type: () => Type<T>): Field<T> => ({
  read: value => type().fromJson(value),
  write: value => (value as { toJson(): unknown }).toJson(),
});

/**
 * Creates the base of a record class from its fields, spelled as the server does. Types and JSON conversion follow from
 * them. Fields that the JSON lacks are null.
 */
export function record<const F extends Fields>(fields: F) {
  const blank = Object.fromEntries(Object.keys(fields).map(name => [name, null]));

  class Base {
    constructor() {
      // For speed: engines copy an object with many fields much faster than they assign one field after the other.
      return { __proto__: Object.getPrototypeOf(this) as object, ...blank } as unknown as this;
    }

    static fromJson<T extends Base>(this: new () => T, json: unknown): T {
      if (typeof json !== 'object' || json === null || Array.isArray(json))
        throw new TypeError(`${JSON.stringify(json)} is no ${this.name}`);
      const made = new this() as T & Record<string, unknown>;
      for (const [name, field] of Object.entries(fields)) {
        const value = (json as Record<string, unknown>)[field.key ?? name] ?? null;
        try {
          (made as Record<string, unknown>)[name] = value === null ? null : field.read(value);
        } catch (error) {
          throw new TypeError(`${this.name}.${name}: ${(error as Error).message}`);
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
        Object.entries(fields)
          .filter(([name, { isOptional }]) => !isOptional || values[name] !== null)
          .map(([name, field]) => [
            field.key ?? name,
            values[name] === null ? null : field.write(values[name]!),
          ]),
      );
    }

    /** Called by `JSON.stringify`, also for a record that is nested in plain objects. */
    toJSON() {
      return this.toJson();
    }
  }
  return Base as unknown as {
    new (): Values<F> & { toJson(): Record<string, unknown> };
    fromJson<T>(this: new () => T, json: unknown): T;
    listFrom<T>(this: new () => T, json: unknown): T[];
  };
}

/** The type of the JSON for a record, or for a list of records; fields may be missing. */
export type Json<T> = T extends readonly (infer Item)[]
  ? Json<Item>[]
  : T extends { toJson(): unknown }
    ? { [K in keyof T as T[K] extends (...args: never[]) => unknown ? never : K]?: Json<T[K]> }
    : T;
