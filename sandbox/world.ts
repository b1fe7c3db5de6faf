import type { FastifyInstance } from 'fastify';

import type { Accounts } from './accounts';
import type { apisFor } from './app_api';
import type { MessageService } from './im/message_service';
import type { Signatures } from './im/signatures';
import type { SmsCodes } from './sms_codes';
import type { Store } from './store';

/**
 * What a subject finds to work with. Each file below `subjects/` is one; its default function adds the endpoints:
 *
 *     export default function orders({ api, store }: World) {
 *       const all = store.open('orders', orderSeed); // change it in place; it is saved by itself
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
  /** The chats; a subject can speak in them and open groups. */
  im: MessageService;
  /** The right to enter them. */
  signatures: Signatures;
  /** The server that the app's own hosts are; for all that is no endpoint below "/app/". */
  server: FastifyInstance;
  /** The foreign host next to it. */
  neighbour: FastifyInstance;
}
