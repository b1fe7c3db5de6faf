import type { Interceptor, SentRequest } from '@/wexa_http/http_client';
import type { Response } from '@/wexa_http/response';

import { CookieJar } from './cookie_jar';

export class CookieManager implements Interceptor {
  private jar = new CookieJar();

  async intercept({ url, headers }: SentRequest, next: () => Promise<Response>) {
    const { jar } = this;
    const cookie = jar.headerFor(url);
    if (cookie) headers.Cookie = cookie;
    const response = await next();
    jar.store(url, response.headers['set-cookie'] ?? []);
    return response;
  }

  /** Deletes all cookies. Replies to earlier requests put theirs into the old jar, which is no longer used. */
  clear() {
    this.jar = new CookieJar();
  }
}
