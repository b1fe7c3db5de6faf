import type { FastifyInstance } from 'fastify';

import type { Accounts } from './accounts';
import type { apisFor } from './app_api';
import type { MessageService } from './im/message_service';
import type { Signatures } from './im/signatures';
import type { SmsCodes } from './sms_codes';
import type { Store } from './store';

/**
 * What the sandbox offers to its subjects. Each file below `subjects/` is one; its default function defines endpoints:
 *
 *     export default function orders({ api, store }: World) {
 *       const all = store.open('orders', orderSeed); // change it in place; it is saved automatically
 *
 *       api.get('order/queryOrderDetail/:orderId', call => {
 *         const id = call.int('orderId');
 *         return all.find(it => it.id === id && it.userId === call.user.id) ?? fail(404, '订单不存在');
 *       });
 *     }
 */
export interface World extends ReturnType<typeof apisFor> {
  store: Store;
  accounts: Accounts;
  smsCodes: SmsCodes;
  /** The chat service, with which a subject can send messages and create groups. */
  im: MessageService;
  /** Issues and checks the signatures with which users sign in to the chat service. */
  signatures: Signatures;
  /** The platform's own server, for addresses outside of "/app/". */
  server: FastifyInstance;
  /** The server on the next port: object storage, live streams and pages of a foreign host. */
  neighbour: FastifyInstance;
}
