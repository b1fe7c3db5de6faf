import type { Interceptor } from '@/wexa_http/http_client';

/** A browser keeps the cookies itself and lets no page touch them. */
export class CookieManager implements Interceptor {
  intercept: Interceptor['intercept'] = (_, next) => next();

  clear() {}
}
