import type { FastifyInstance, FastifyReply, FastifyRequest, HTTPMethods } from 'fastify';

import type { Account, Accounts } from './accounts';
import { fillInAddresses } from './addresses';
import { Call, Refusal } from './call';

/** Returns the `data` of the reply, or calls `fail` to refuse the request. */
type Handler<User extends Account | null> = (call: Call<User>) => unknown;

/**
 * Defines endpoints below "/app/", or anywhere if the path begins with a slash. `:name` is a path parameter.
 *
 *     api.get('order/queryOrderDetail/:orderId', call => orders.find(it => it.id === call.int('orderId')));
 */
class AppApi<User extends Account | null> {
  readonly get = this.define('GET');
  readonly post = this.define('POST');
  readonly put = this.define('PUT');
  readonly delete = this.define('DELETE');
  /** For endpoints that the app calls with more than one HTTP method. */
  readonly any = this.define('GET', 'POST', 'PUT');

  /** `identify` returns the calling user, null for a visitor, or undefined to answer 401. */
  constructor(
    private readonly server: FastifyInstance,
    private readonly identify: (request: FastifyRequest) => User | undefined,
  ) {}

  private define(...method: HTTPMethods[]) {
    return (path: string, handler: Handler<User>) => {
      this.server.route({
        method,
        url: path.startsWith('/') ? path : `/app/${path}`,
        handler: (request, reply) => this.answer(request, reply, handler),
      });
    };
  }

  private async answer(request: FastifyRequest, reply: FastifyReply, handler: Handler<User>) {
    const user = this.identify(request);
    if (user === undefined) return send(request, reply.code(401), { code: 401, message: '登录已过期' });
    try {
      return send(request, reply, { code: 1, data: await handler(new Call(user, request)) });
    } catch (error) {
      if (!(error instanceof Refusal)) throw error;
      return send(request, reply, { code: error.code, message: error.message });
    }
  }
}

interface Envelope {
  code: number;
  message?: string;
  data?: unknown;
}

function send(request: FastifyRequest, reply: FastifyReply, { code, message = '', data = null }: Envelope) {
  const text = fillInAddresses(JSON.stringify({ code, message, data }), request);
  return reply.type('application/json; charset=utf-8').send(text);
}

export const apisFor = (server: FastifyInstance, accounts: Accounts) => {
  const find = (request: FastifyRequest) => accounts.ofSession(request.headers.accesstoken);
  return {
    /** Endpoints for signed-in users; `call.user` is the caller. */
    api: new AppApi<Account>(server, request => find(request) ?? undefined),
    /** Endpoints for everybody; `call.user` is null for a visitor. */
    openApi: new AppApi<Account | null>(server, find),
  };
};
