import type { Interceptor, SentRequest } from '@/wexa_http/http_client';
import type { Response } from '@/wexa_http/response';

import { CookieJar } from './cookie_jar';

export class CookieManager implements Interceptor {
  private readonly jar = new CookieJar();

  async intercept({ url, headers }: SentRequest, next: () => Promise<Response>) {
    const cookie = this.jar.headerFor(url);
    if (cookie) headers.Cookie = cookie;
    const response = await next();
    this.jar.store(url, response.headers['set-cookie'] ?? []);
    return response;
  }

  clear() {
    this.jar.clear();
  }
}
