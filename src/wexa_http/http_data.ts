import type { Options, Params } from './options';
import { HttpErrorType, type Response } from './response';

/**
 * The platform's own codes for its failures are those of HTTP. A server that no longer waits for the one behind it does not
 * know what has become of the question.
 */
const SERVER_FAILURE = /^5\d\d$/;

/** How one call went. */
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

  /** The server has read the question and says no; after any other failure nobody knows. */
  get isRefused() {
    return !this.cancel && this.response?.errorType === HttpErrorType.task;
  }

  /** Nor is it the word of a server that has failed itself: asking again would bring the same no. */
  get isRefusedForGood() {
    return this.isRefused && !SERVER_FAILURE.test(String(this.statusCode));
  }
}
