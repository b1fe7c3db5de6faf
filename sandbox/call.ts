import type { FastifyRequest } from 'fastify';

import type { Account } from './accounts';

/** Thrown by an endpoint to refuse a call as the real servers do: with an error code and a text for the user. */
export class Refusal extends Error {
  constructor(
    readonly code: number,
    message: string,
  ) {
    super(message);
  }
}

export function fail(code: number, message: string): never {
  throw new Refusal(code, message);
}

/**
 * An API call of the app. Parameters are read from the path, the query or the body. The app sends some parameters
 * twice; then the first value counts.
 */
export class Call<User extends Account | null = Account> {
  constructor(
    readonly user: User,
    readonly request: FastifyRequest,
  ) {}

  /** The JSON body, or an empty object. */
  get body(): Record<string, unknown> {
    return (this.request.body ?? {}) as Record<string, unknown>;
  }

  text(name: string): string;
  text<T>(name: string, absent: T): string | T;
  text(name: string, ...absent: unknown[]) {
    return this.read(name, absent, String);
  }

  int(name: string): number;
  int<T>(name: string, absent: T): number | T;
  int(name: string, ...absent: unknown[]) {
    return this.read(name, absent, value => {
      const number = Number(value);
      return value !== '' && Number.isSafeInteger(number) ? number : refuse(name);
    });
  }

  bool(name: string): boolean;
  bool<T>(name: string, absent: T): boolean | T;
  bool(name: string, ...absent: unknown[]) {
    return this.read(name, absent, value => String(value) === 'true');
  }

  /** The page of the list that the parameters `page` and `rows` ask for, in the servers' format. */
  paged<T>(all: T[]) {
    const page = this.int('page', 1);
    const rows = this.int('rows', 10);
    const start = (page - 1) * rows;
    const list = all.slice(start, start + rows);
    const totalPage = Math.ceil(all.length / rows);
    return { start, end: start + list.length, page, rows, totalPage, totalRows: all.length, list };
  }

  private read(name: string, absent: unknown[], convert: (value: unknown) => unknown) {
    const { params, query } = this.request as { params: Values; query: Values };
    const value = params[name] ?? [query[name]].flat()[0] ?? this.body[name] ?? null;
    if (value !== null) return convert(value);
    return absent.length ? absent[0] : refuse(name);
  }
}

type Values = Record<string, unknown>;

const refuse = (name: string) => fail(400, `参数错误: ${name}`);
