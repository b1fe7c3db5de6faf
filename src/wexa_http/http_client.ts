import axios, { type AxiosResponse, isAxiosError, isCancel } from 'axios';
import { Platform } from 'react-native';

import { finishBehind } from '@/platform/app/finish_behind';

import type { Params } from './options';
import { Patience, type Phase } from './patience';
import { HttpErrorType, Response } from './response';

export interface ClientRequest {
  method: 'GET' | 'POST' | 'PUT' | 'DELETE';
  url: string;
  headers?: Record<string, string>;
  query?: Params;
  /** A form goes out as it is, anything else in the client's content type. */
  body?: FormData | Params;
  signal?: AbortSignal;
  /** Called with values from 0 to 1 while the body goes out. */
  onSendProgress?: (share: number) => void;
}

/** A request as the interceptors see it: they may add headers. */
export type SentRequest = ClientRequest & { headers: Record<string, string> };

/** Stands between the callers and the network: sees each request before it leaves and its end. */
export interface Interceptor {
  intercept(request: SentRequest, next: () => Promise<Response>): Promise<Response>;
}

/** No connection came about, or it broke. */
class SocketError extends Error {
  override readonly name = 'SocketError';
}

/** The answer breaks the rules of HTTP, for instance by leading in circles. */
class ProtocolError extends Error {
  override readonly name = 'ProtocolError';
}

interface ClientOptions {
  /** Each in milliseconds without any progress. */
  timeouts: Record<Phase, number>;
  contentType: string;
}

/**
 * An iPhone answers by itself for as long as a server has let it keep an answer, whoever asks: a paid order could look unpaid,
 * and the next user would find the last one's addresses. Who asks for a newer version always reaches the server
 * (RCTNetworking.mm).
 */
const ANEW = Platform.OS === 'ios' ? { 'If-None-Match': '"-"' } : {};

/** Sends requests, one attempt each. Whatever happens ends in a `Response`; nothing is thrown. */
export class HttpClient {
  /** When any server was asked last, and has answered last, whatever it said; in milliseconds since the epoch. */
  static askedAt = -Infinity;
  static answeredAt = -Infinity;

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
      // Whoever has asked a server to do something may put the phone away at once.
      return await (request.method === 'GET' ? reply : finishBehind(reply));
    } catch (error) {
      return new Response({ errorType: HttpErrorType.other, clientError: error });
    }
  }

  private async send({ method, url, headers, query, body, signal, onSendProgress }: SentRequest) {
    HttpClient.askedAt = Date.now();
    const patience = new Patience(url, this.options.timeouts, signal);
    // A form names its own type, with the boundary between its parts.
    const type = body instanceof FormData ? {} : { 'Content-Type': this.options.contentType };
    const anew = method === 'GET' ? ANEW : {};
    try {
      const reply = await axios.request<string>({
        method,
        url,
        headers: { ...type, ...anew, ...headers },
        params: query,
        paramsSerializer: { indexes: null },
        data: body,
        signal: patience.signal,
        responseType: 'text',
        transformResponse: text => text,
        // The cookies are the interceptors' and the browser's business.
        withCredentials: false,
        withXSRFToken: false,
        onUploadProgress(event) {
          patience.sent(event);
          onSendProgress?.(event.progress ?? 0);
        },
        onDownloadProgress: patience.received,
      });
      patience.received();
      HttpClient.answeredAt = Date.now();
      return new Response({ success: true, ...contentOf(reply) });
    } catch (error) {
      if (isAxiosError(error) && error.response) {
        patience.received();
        HttpClient.answeredAt = Date.now();
      }
      return patience.expired ? new Response({ errorType: patience.expired }) : failure(error);
    } finally {
      patience.end();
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
