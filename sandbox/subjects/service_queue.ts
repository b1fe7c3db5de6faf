import type { Account } from '../accounts';
import { fail } from '../call';
import { isAgent, ServiceQueue } from '../im/service_queue';
import type { World } from '../world';

/** The customers who wait for the customer service. */
export default function serviceQueue(world: World) {
  const { api, accounts, server } = world;
  const queue = new ServiceQueue(world);
  const agent = (user: Account) => (isAgent(user) ? user : fail(403, '仅客服可以接单'));

  api.get('customer/advisory/queue/size', ({ user }) => agent(user) && queue.size);
  api.post('customer/advisory/accept', ({ user }) => queue.accept(agent(user)));

  /** Lets somebody line up, by account name or by the id of the message service. */
  server.post<{ Body: { user: string } }>('/_test/queue', async ({ body }) => ({
    place: queue.lineUp(accounts.named(body.user)?.tid ?? body.user),
  }));
}
