import { VeskApplication } from '@/vesk_base/vesk_application';
import { VeskBase } from '@/vesk_base/vesk_base';
import type { Interceptor, SentRequest } from '@/wexa_http/http_client';
import type { Response } from '@/wexa_http/response';

import { TokenExpiredEvent } from '../event/login/token_expired_event';

/** Fires an event when the server no longer accepts the session. */
export class TokenInterceptor implements Interceptor {
  async intercept(_request: SentRequest, next: () => Promise<Response>) {
    const session = VeskBase.accessToken;
    const response = await next();
    // Ignores a stale refusal of a previous user's session.
    if (response.statusCode === 401 && session === VeskBase.accessToken)
      VeskApplication.eventBus.fire(new TokenExpiredEvent());
    return response;
  }
}
