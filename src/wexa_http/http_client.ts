import axios, { type AxiosResponse, isAxiosError, isCancel } from 'axios';
import { Platform } from 'react-native';

import { finishInBackground } from '@/platform/app/finish_in_background';

import { IdleTimeout, type Phase } from './idle_timeout';
import type { Params } from './options';
import { HttpErrorType, Response } from './response';

export interface ClientRequest {
  method: 'GET' | 'POST' | 'PUT' | 'DELETE';
  url: string;
  headers?: Record<string, string>;
  query?: Params;
  /** A form is sent as it is, anything else in the client's `contentType`. */
  body?: FormData | Params;
  signal?: AbortSignal;
  /** Called with values from 0 to 1 while the body goes out. */
  onSendProgress?: (share: number) => void;
}

/** A request as the interceptors see it: they may add headers. */
export type SentRequest = ClientRequest & { headers: Record<string, string> };

/** Wraps each request: can change it before it is sent, and sees its response. */
export interface Interceptor {
  intercept(request: SentRequest, next: () => Promise<Response>): Promise<Response>;
}

/** The connection failed or broke. */
class SocketError extends Error {
  override readonly name = 'SocketError';
}

/** The server violates HTTP, for example with endless redirects. */
class ProtocolError extends Error {
  override readonly name = 'ProtocolError';
}

interface ClientOptions {
  /** After how many milliseconds without progress a request fails, for each of its phases. */
  timeouts: Record<Phase, number>;
  contentType: string;
}

/**
 * Bypasses iOS's HTTP cache, which returns stale replies (a paid order looks unpaid) and those of the previous user.
 * With this header React Native ignores the cache (RCTNetworking.mm).
 */
const NO_CACHE = Platform.OS === 'ios' ? { 'If-None-Match': '"-"' } : {};

/** Sends each request once, without retries. Errors are reported in the `Response`, never thrown. */
export class HttpClient {
  /** The time of the last request, and of the last reply or HTTP error, from any server; as in `Date.now()`. */
  static lastRequestAt = -Infinity;
  static lastReplyAt = -Infinity;

  /** In the order in which requests pass them. */
  readonly interceptors: Interceptor[] = [];

  constructor(private readonly options: ClientOptions) {}

  async request(request: ClientRequest): Promise<Response> {
    const sent = { ...request, headers: { ...request.headers } };
    const send = this.interceptors.reduceRight<() => Promise<Response>>(
      (next, interceptor) => () => interceptor.intercept(sent, next),
      () => this.send(sent),
    );
    try {
      const reply = send();
      // A request that changes something has to finish even if the user leaves the app at once.
      return await (request.method === 'GET' ? reply : finishInBackground(reply));
    } catch (error) {
      return new Response({ errorType: HttpErrorType.other, clientError: error });
    }
  }

  private async send({ method, url, headers, query, body, signal, onSendProgress }: SentRequest) {
    HttpClient.lastRequestAt = Date.now();
    const timeout = new IdleTimeout(url, this.options.timeouts, signal);
    // A form sets its own content type, with the boundary between its parts.
    const type = body instanceof FormData ? {} : { 'Content-Type': this.options.contentType };
    const noCache = method === 'GET' ? NO_CACHE : {};
    try {
      const reply = await axios.request<string>({
        method,
        url,
        headers: { ...type, ...noCache, ...headers },
        params: query,
        paramsSerializer: { indexes: null },
        data: body,
        signal: timeout.signal,
        responseType: 'text',
        transformResponse: text => text,
        // Interceptors and the browser handle the cookies, not Axios.
        withCredentials: false,
        withXSRFToken: false,
        onUploadProgress(event) {
          timeout.sent(event);
          onSendProgress?.(event.progress ?? 0);
        },
        onDownloadProgress: timeout.received,
      });
      timeout.received();
      HttpClient.lastReplyAt = Date.now();
      return new Response({ success: true, ...contentOf(reply) });
    } catch (error) {
      if (isAxiosError(error) && error.response) {
        timeout.received();
        HttpClient.lastReplyAt = Date.now();
      }
      return timeout.expired ? new Response({ errorType: timeout.expired }) : failure(error);
    } finally {
      timeout.end();
    }
  }
}

const contentOf = ({ status, headers, data }: AxiosResponse<string>) => ({
  statusCode: status,
  headers: Object.fromEntries(
    Object.entries(headers).map(([name, value]) => [name, [value].flat().map(String)]),
  ),
  body: data,
});

function failure(error: unknown): Response {
  if (isCancel(error)) return new Response({ errorType: HttpErrorType.cancel });
  if (!isAxiosError<string>(error)) throw error;
  if (error.response)
    return new Response({ errorType: HttpErrorType.response, ...contentOf(error.response) });
  const isProtocol = error.code === 'ERR_FR_TOO_MANY_REDIRECTS';
  const clientError = new (isProtocol ? ProtocolError : SocketError)(error.message);
  return new Response({ errorType: HttpErrorType.other, clientError });
}
