/*
 * Turns a caller's options into one call on the shared client and logs each stage. The client is
 * read from the config anew for each request, so a replaced one serves the next call. Parameters
 * travel as query or body depending on the method.
 */
import { convertToFormData } from './form_data';
import type { ClientRequest } from './http_client';
import { httpLog } from './http_log';
import { HttpMethod, type Options } from './options';
import { HttpErrorType, Response } from './response';
import { WexaHttpConfig } from './wexa_http_config';

/**
 * An upload is a POST on the wire; only its body, built in `send`, sets it apart.
 */
const METHODS: Record<HttpMethod, ClientRequest['method']> = {
  [HttpMethod.get]: 'GET',
  [HttpMethod.post]: 'POST',
  [HttpMethod.put]: 'PUT',
  [HttpMethod.delete]: 'DELETE',
  [HttpMethod.upload]: 'POST',
};

export class WexaHttpUtils {
  /** Sends one request. The body of the response is the parsed JSON, or the text if it is not JSON. */
  static async request(tag: string, options: Options): Promise<Response> {
    if (!/^https?:\/\//.test(options.url)) {
      httpLog(tag, '接口地址不合法');
      // Nothing is sent. This response has `success` false but `errorType` null, so callers must
      // test `success`.
      return new Response();
    }
    httpLog(tag, 'http', options);
    const response = await send(options);
    if (response.errorType === HttpErrorType.cancel) httpLog(tag, 'http 取消');
    if (response.errorType) httpLog(tag, 'http 错误', response.errorType);
    httpLog(tag, 'http', response);
    // Comes after logging, so the log gets the body as the client returned it. Failed responses
    // keep theirs undecoded.
    if (response.success) response.body = decoded(response.body);
    return response;
  }
}

async function send({ method, url, headers, params, cancelToken }: Options): Promise<Response> {
  const { signal } = cancelToken;
  const request = { method: METHODS[method], url, headers, signal };
  if (method === HttpMethod.get) return WexaHttpConfig.client.request({ ...request, query: params });
  // If the conversion rejects, `request` rejects too instead of returning a `Response`.
  const body = method === HttpMethod.upload ? await convertToFormData(params) : params;
  return WexaHttpConfig.client.request({ ...request, body });
}

function decoded(body: unknown): unknown {
  try {
    // Bare values count as JSON: the text `12` becomes a number, while `OK` throws and stays text.
    return JSON.parse(body as string);
  } catch {
    return body;
  }
}
