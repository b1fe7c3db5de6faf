import type { Options, Params } from './options';
import { HttpErrorType, type Response } from './response';

/**
 * The platform also uses HTTP's 5xx codes in its replies. After one, such as a gateway timeout, the request may still
 * have been carried out.
 */
const SERVER_FAILURE = /^5\d\d$/;

/** The outcome of one call. */
export class HttpData<D> {
  success = false;
  /** For the user; empty when there is nothing to say. */
  message = '';
  /** The HTTP status; 0 when no server answered. */
  httpCode = 0;
  /** The server's own code. */
  statusCode: unknown = null;
  options: Options | null = null;
  response: Response | null = null;
  result: D | null = null;
  /** Whether the call was cancelled; its other fields then mean nothing. */
  cancel = false;

  constructor(readonly params: Params) {}

  /** The server has understood and refused the request. After any other failure it may have been carried out. */
  get isRefused() {
    return !this.cancel && this.response?.errorType === HttpErrorType.task;
  }

  /** Refused, and not by a 5xx code: a retry would be refused too. */
  get isRefusedForGood() {
    return this.isRefused && !SERVER_FAILURE.test(String(this.statusCode));
  }
}
