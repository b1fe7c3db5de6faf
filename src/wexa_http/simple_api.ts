import { Api, type NoParams } from './api';

/** For replies that are a JSON object with the result under one key. */
export abstract class SimpleApi<D, P extends object = NoParams> extends Api<D, P> {
  abstract get responseResult(): string;

  /** Converts the reply's value to the result. Not called for null. */
  abstract onExtractResult(value: unknown): D | null | Promise<D | null>;

  override onResponseSuccess(body: unknown) {
    const value = (body as Record<string, unknown>)[this.responseResult] ?? null;
    return value === null ? null : this.onExtractResult(value);
  }
}
