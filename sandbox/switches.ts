import type { FastifyInstance, FastifyRequest } from 'fastify';

import { fillInAddresses } from './addresses';
import { setClock } from './clock';
import type { Fault, Observer } from './observer';
import type { World } from './world';

const OWN_NAMES = ['localhost', '127.0.0.1', '[::1]'];

/** The switches hand out sessions and show typed passwords. All under `/_test/` are for this machine alone. */
export function guardSwitches(server: FastifyInstance) {
  server.addHook('onRequest', async (request, reply) => {
    // The route and not the address, which can be spelt in many ways.
    if (request.routeOptions.url?.startsWith('/_test/') && !isFromHere(request))
      return reply.code(403).type('text/plain').send('Only for this machine, under its own name');
  });
}

function isFromHere({ socket, hostname, headers: { origin } }: FastifyRequest): boolean {
  const { remoteAddress, localAddress, localPort = 0 } = socket;
  // A foreign site can point a name of its own at this machine.
  const isOwnName = (name: string) => OWN_NAMES.includes(name) || name === localAddress;
  if (remoteAddress !== localAddress || !isOwnName(hostname)) return false;
  if (origin === undefined) return true;
  const page = URL.canParse(origin) ? new URL(origin) : null;
  // The storage on the next port serves whatever has been uploaded.
  return !!page && isOwnName(page.hostname) && Number(page.port) !== localPort + 1;
}

/** What only tests and tools ask for. */
export function switches(
  server: FastifyInstance,
  { accounts, signatures, smsCodes, store }: World,
  observer: Observer,
) {
  const find = (name: string) => {
    const account = accounts.named(name);
    if (!account) throw Object.assign(new Error(`Nobody is called ${name}`), { statusCode: 404 });
    return account;
  };

  /** Signs a person in and answers what the app keeps of that in the storage of a browser. */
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

  server.post<{ Body: { user: string } }>('/_test/expire', async request => {
    accounts.expire(find(request.body.user));
    return {};
  });

  /** The code that the phone has been sent last. */
  server.post<{ Body: { phone: string } }>('/_test/sms', async ({ body }) => ({
    code: smsCodes.sentTo(body.phone),
  }));

  server.post<{ Body: Fault }>('/_test/switch', async ({ body }) => {
    observer.set(body);
    return {};
  });

  /** `time` in milliseconds since the epoch; null for the real one. */
  server.post<{ Body: { time: number | null } }>('/_test/clock', async ({ body }) => {
    setClock(body.time);
    return {};
  });

  server.post('/_test/reset', async () => {
    setClock(null);
    store.reset();
    observer.reset();
    return {};
  });

  server.get('/_test/requests', async () => observer.requests);
}
