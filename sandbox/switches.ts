import type { FastifyInstance, FastifyRequest } from 'fastify';

import { fillInAddresses } from './addresses';
import { setClock } from './clock';
import type { Fault, Observer } from './observer';
import type { World } from './world';

const OWN_NAMES = ['localhost', '127.0.0.1', '[::1]'];

/** Only this machine may call the `/_test/` switches, because they hand out sessions and show typed passwords. */
export function guardSwitches(server: FastifyInstance) {
  server.addHook('onRequest', async (request, reply) => {
    // Checks the matched route and not the URL, which can be percent-encoded.
    if (request.routeOptions.url?.startsWith('/_test/') && !isFromHere(request))
      return reply.code(403).type('text/plain').send('Only for this machine, under its own name');
  });
}

function isFromHere({ socket, hostname, headers: { origin } }: FastifyRequest): boolean {
  const { remoteAddress, localAddress, localPort = 0 } = socket;
  // Against DNS rebinding: a foreign site can point a host name of its own at this machine.
  const isOwnName = (name: string) => OWN_NAMES.includes(name) || name === localAddress;
  if (remoteAddress !== localAddress || !isOwnName(hostname)) return false;
  if (origin === undefined) return true;
  const page = URL.canParse(origin) ? new URL(origin) : null;
  // Refuses pages from the object storage on the next port, because users can upload pages there.
  return !!page && isOwnName(page.hostname) && Number(page.port) !== localPort + 1;
}

/** The switches that concern no single subject. `user` is always the name of an account, such as "anna". */
export function switches(
  server: FastifyInstance,
  { accounts, signatures, smsCodes, store }: World,
  observer: Observer,
) {
  const find = (name: string) => {
    const account = accounts.named(name);
    if (!account) throw Object.assign(new Error(`There is no account "${name}"`), { statusCode: 404 });
    return account;
  };

  /** Signs the user in, and returns the entries that the app then has in the browser's storage. */
  server.post<{ Body: { user: string } }>('/_test/session', (request, reply) => {
    const account = find(request.body.user);
    const accessToken = accounts.signIn(account);
    const session = JSON.stringify({
      ...account,
      accessToken,
      userSign: signatures.issue(account.tid),
    });
    return reply.send({
      'preferences/loginUserInfo': JSON.stringify(fillInAddresses(session, request)),
      'secure/zt_login': JSON.stringify({ SCN: accessToken }),
    });
  });

  /** Ends all sessions of the user, so that the app's next call gets a 401. */
  server.post<{ Body: { user: string } }>('/_test/expire', async request => {
    accounts.expire(find(request.body.user));
    return {};
  });

  /** Returns the latest verification code that was sent to a phone number, or null. */
  server.post<{ Body: { phone: string } }>('/_test/sms', async ({ body }) => ({
    code: smsCodes.sentTo(body.phone),
  }));

  /** Makes the requests to a path slow, or makes them fail. `Fault` in observer.ts describes the fields. */
  server.post<{ Body: Fault }>('/_test/switch', async ({ body }) => {
    observer.set(body);
    return {};
  });

  /** Sets the sandbox's clock to `time`, in milliseconds since the epoch; null returns to the real time. */
  server.post<{ Body: { time: number | null } }>('/_test/clock', async ({ body }) => {
    setClock(body.time);
    return {};
  });

  /** Restores the seed data and the real time, removes all faults and empties the log of requests. */
  server.post('/_test/reset', async () => {
    setClock(null);
    store.reset();
    observer.reset();
    return {};
  });

  /** Returns the latest 1000 requests with their headers, bodies and statuses. */
  server.get('/_test/requests', async () => observer.requests);
}
