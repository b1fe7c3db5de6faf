import { Emitter } from '@/platform/emitter';
import type { NoParams } from '@/wexa_http/api';
import type { HttpData } from '@/wexa_http/http_data';
import type { Params } from '@/wexa_http/options';
import { HttpErrorType } from '@/wexa_http/response';
import { SimpleApi } from '@/wexa_http/simple_api';

import type { Type } from '../entity/record';
import { VeskBase } from '../vesk_base';
import { reportFailure } from './failure_report';
import { NO_REASON, TIMED_OUT } from './no_reason';

/** What the platform's servers wrap every reply in. */
interface Envelope {
  code?: unknown;
  message?: unknown;
  data?: unknown;
}

const NO_CONNECTION = '网络开小差咯.请稍后重试.';

const STATUS_MESSAGES: Record<number, string> = {
  400: '请求错误.请稍后重试.',
  401: '身份授权失败.请稍后重试.',
  403: '禁止访问.请稍后重试.',
  404: '您访问的页面丢失.请稍后重试.',
  405: '您的操作被禁止.请稍后重试.',
  406: '网络开小差咯.请稍后重试.',
  407: '代理授权失败.请稍后重试.',
  408: '您的请求已超时.请稍后重试.',
  409: '服务器异常.请稍后重试.',
  410: '您访问的是无效资源.',
  500: '服务器处理异常.请稍后重试.',
  501: '服务器请求异常.请稍后重试.',
  502: '无效的服务器请求.请稍后重试.',
  503: '服务器暂无响应.请耐心等待.',
  504: '服务器响应超时.请耐心等待.',
  505: '服务器处理异常.Err.505',
};

/** The messages for errors that were thrown in the app, by the error's `name`. */
const ERROR_MESSAGES: Record<string, string> = {
  SocketError: '网络异常.请检查你的网络.',
  ProtocolError: '服务器异常.请稍后重试.',
  SyntaxError: '数据解析错误.',
  TimeoutError: TIMED_OUT,
};

const TIMEOUTS: unknown[] = [
  HttpErrorType.connectTimeout,
  HttpErrorType.sendTimeout,
  HttpErrorType.receiveTimeout,
];

/**
 * The base of every endpoint of the platform. An endpoint names its path, its method when it is not POST, and what the
 * reply's "data" holds.
 */
export abstract class VeskBaseApi<D = unknown, P extends object = NoParams> extends SimpleApi<D, P> {
  /** Fires for each request that got no reply: offline, connection lost or timeout. */
  static readonly unanswered = new Emitter();

  /** The record class of "data". */
  readonly entity?: Type<D>;
  /** The record class of the rows when "data" is a list. Anything but a list counts as an empty one. */
  readonly row?: Type<D extends (infer Row)[] ? Row : never>;

  /** Ends in "/". */
  abstract get apiUrl(): string;
  /**
   * Path and query below `apiUrl`. Read a call's values from `params`, not from fields: queued calls of one object
   * share those.
   */
  abstract apiMethod(params: P): string;

  /** The session token that the call is sent with. */
  get accessToken(): string | null {
    return VeskBase.accessToken;
  }

  override get responseResult() {
    return 'data';
  }

  /** Without `entity` or `row`, "data" is returned unchanged. */
  override onExtractResult(value: unknown): D | null | Promise<D | null> {
    if (this.entity) return this.entity.fromJson(value);
    if (this.row) return (Array.isArray(value) ? value.map(it => this.row!.fromJson(it)) : []) as D;
    return value as D;
  }

  override onUrl(params: Params) {
    return this.apiUrl + this.apiMethod(params as P);
  }

  override onHeaders(params: Params): Record<string, string> {
    const { accessToken } = this;
    return accessToken && VeskBase.isOwnServer(this.onUrl(params)) ? { accessToken } : {};
  }

  override onResponseCode(body: unknown) {
    return envelope(body).code;
  }

  override onResponseResult(body: unknown) {
    return String(this.onResponseCode(body)) === '1';
  }

  override onRequestSuccessMessage(body: unknown) {
    return String(envelope(body).message ?? '');
  }

  override onRequestFailedMessage(body: unknown) {
    const { code, message } = envelope(body);
    // Internal server errors often come without a message; the raw reply would mean nothing to the user.
    if (code !== undefined) return String(message || NO_REASON);
    return String(message ?? JSON.stringify(body));
  }

  override onNetworkRequestFailed({ httpCode, response }: HttpData<D>) {
    // No message for an expired session: the app handles 401 in one place, by asking the user to log in again.
    if (httpCode === 401) return '';
    // Gateways and server frameworks also answer errors in JSON, but without a `message` for the user.
    const message = messageIn(response?.body);
    if (message) return message;
    if (httpCode >= 411 && httpCode <= 417) return `系统异常.Err.${httpCode}`;
    return STATUS_MESSAGES[httpCode] ?? NO_CONNECTION;
  }

  override onNetworkError({ response }: HttpData<D>) {
    VeskBaseApi.unanswered.emit();
    if (TIMEOUTS.includes(response?.errorType)) return TIMED_OUT;
    return ERROR_MESSAGES[(response?.clientError as Error | null)?.name ?? ''] ?? NO_CONNECTION;
  }

  override onFinish(data: HttpData<D>) {
    reportFailure(data, this.accessToken);
  }
}

function envelope(body: unknown): Envelope {
  if (typeof body === 'object' && body !== null) return body;
  throw new TypeError('The reply is no JSON object');
}

function messageIn(body: unknown): string | null {
  try {
    const { message } = envelope(JSON.parse(body as string));
    return typeof message === 'string' ? message : null;
  } catch {
    return null;
  }
}
