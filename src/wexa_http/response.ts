import { maskSecrets } from './mask_secrets';

/** Why a request brought no result. */
export enum HttpErrorType {
  connectTimeout = 'connectTimeout',
  sendTimeout = 'sendTimeout',
  receiveTimeout = 'receiveTimeout',
  /** The server answered with an error status. */
  response = 'response',
  cancel = 'cancel',
  other = 'other',
  /** The server understood the request and refused it. */
  task = 'task',
  /** The reply cannot be read. */
  parse = 'parse',
}

/** How a request ended. */
export class Response {
  success = false;
  /** 0 when no server answered. */
  statusCode = 0;
  headers: Record<string, string[]> = {};
  body: unknown = null;
  errorType: HttpErrorType | null = null;
  /** The error on the phone's side; null when a server answered. */
  clientError: unknown = null;

  constructor(fields: Partial<Omit<Response, 'toString'>> = {}) {
    Object.assign(this, fields);
  }

  toString() {
    const headers = Object.entries(this.headers).flatMap(([name, values]) =>
      values.map(value => `${name}: ${value}\n`),
    );
    const body = typeof this.body === 'string' ? this.body : JSON.stringify(this.body);
    return maskSecrets(
      `response \nsuccess: ${this.success}; code: ${this.statusCode};\nheaders: ${headers.join('')};\nbody: ${body}`,
    );
  }
}
