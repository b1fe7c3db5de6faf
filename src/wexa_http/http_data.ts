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
  /** The message for the user; empty if there is none. */
  message = '';
  /** The HTTP status; 0 when no server answered. */
  httpCode = 0;
  /** The result code in the server's reply. */
  statusCode: unknown = null;
  options: Options | null = null;
  response: Response | null = null;
  result: D | null = null;
  /** Whether the call was cancelled; its other fields then mean nothing. */
  cancel = false;

  constructor(readonly params: Params) {}

  /** True if the server has refused the request. After any other failure, the request may have been carried out. */
  get isRefused() {
    return !this.cancel && this.response?.errorType === HttpErrorType.task;
  }

  /** Refused, and not by a 5xx code: a retry would be refused too. */
  get isRefusedForGood() {
    return this.isRefused && !SERVER_FAILURE.test(String(this.statusCode));
  }
}
