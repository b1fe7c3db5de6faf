import type { Interceptor } from '@/wexa_http/http_client';

/** Does nothing, since the browser stores and sends cookies itself. */
export class CookieManager implements Interceptor {
  intercept: Interceptor['intercept'] = (_, next) => next();

  clear() {}
}
