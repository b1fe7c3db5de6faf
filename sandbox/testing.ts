import { fork } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

import { configure } from '@testing-library/dom';
import axios from 'axios';

import { setUpRequests } from '@/vesk/api/set_up_requests';
import { ServerUrl } from '@/vesk/config/server_url';
import { settings } from '@/vesk/config/settings';
import { LoginEntity } from '@/vesk/entity/login/login_entity';
import { VeskBase } from '@/vesk_base/vesk_base';
import { imContext } from '@/vesk_im/im_context';
import type { Api } from '@/wexa_http/api';
import { HttpData } from '@/wexa_http/http_data';
import { HttpErrorType, Response } from '@/wexa_http/response';

import type { Fault, LoggedRequest } from './observer';

/** Timeout in milliseconds for starting or stopping a sandbox; generous, for busy machines. */
const START_TIME = 30_000;
// The default timeout of `waitFor` and `findBy…`, one second, is too short for a busy machine.
configure({ asyncUtilTimeout: 10_000 });

/**
 * Starts a sandbox for the tests of a file, which answers the app's requests. Each test begins with the seed data and
 * without a signed-in user.
 *
 *     const sandbox = withSandbox();
 *     test('shows the orders of the signed-in user', async () => {
 *       await sandbox.signIn('anna');
 *       …
 *     });
 */
export function withSandbox() {
  const dataDir = mkdtempSync(join(tmpdir(), 'sandbox-'));
  // In a process of its own, because the server's packages do not run in jsdom.
  const child = fork(join(__dirname, 'main.ts'), {
    execArgv: ['--import', 'tsx'],
    env: { ...process.env, PORT: '0', DATA_DIR: dataDir },
    stdio: ['ignore', 'pipe', 'inherit', 'ipc'],
  });
  let url = '';

  const call = async <T>(name: string, body: object = {}) =>
    (await axios.post<T>(`${url}/_test/${name}`, body)).data;

  beforeAll(async () => {
    const [line] = (await once(child.stdout!, 'data')) as [Buffer];
    url = line.toString().trim();
    moveServers(url);
    setUpRequests();
    imContext.apiUrl = ServerUrl.instance.appUrl;
  }, START_TIME);
  beforeEach(async () => {
    await call('reset');
    VeskBase.accessToken = null;
  });
  afterAll(async () => {
    child.disconnect();
    await once(child, 'exit');
    rmSync(dataDir, { recursive: true });
  }, START_TIME);

  return {
    get url() {
      return url;
    },
    /** Calls the switch `/_test/<name>`. */
    call,
    /** Makes the requests to a path slow, or makes them fail. */
    spoil: (fault: Fault) => call('switch', fault),
    async signIn(user: string): Promise<LoginEntity> {
      const kept = await call<Record<string, string>>('session', { user });
      const account = LoginEntity.fromJson(JSON.parse(JSON.parse(kept['preferences/loginUserInfo']!)));
      VeskBase.accessToken = account.accessToken;
      return account;
    },
    /** The requests since the test began whose URL contains `part`. */
    async requests(part = ''): Promise<LoggedRequest[]> {
      const { data } = await axios.get<LoggedRequest[]>(`${url}/_test/requests`);
      return data.filter(it => it.url.includes(part));
    },
  };
}

/** A gateway timeout: the reply says 500, but the server may have carried out the request. */
export const gatewayTimeout = <D>() =>
  Object.assign(new HttpData<D>({}), {
    statusCode: 500,
    response: new Response({ errorType: HttpErrorType.task }),
  });

/** The server carries out the next call of this endpoint, but its reply gets lost: the app gets `answer` instead. */
export function loseReply<D, P extends object>(
  { prototype }: { prototype: Api<D, P> },
  answer = new HttpData<D>({}),
) {
  const { start } = prototype;
  jest.spyOn(prototype, 'start').mockImplementationOnce(async function (this: Api<D, P>, ...args) {
    await start.apply(this, args);
    return answer;
  });
}

/** Points the app's server addresses at the sandbox on `url`. By default they follow the page's own address. */
function moveServers(url: string) {
  const { hostname, port, origin } = new URL(url);
  const before = new URL(settings.appUrl).host;
  const move = (addresses: object) => {
    for (const [name, value] of Object.entries(addresses)) {
      if (value?.constructor === Object) move(value);
      if (typeof value !== 'string' || !value.startsWith('http')) continue;
      const address = new URL(value);
      const isNeighbour = address.host !== before;
      address.host = `${hostname}:${Number(port) + Number(isNeighbour)}`;
      Object.assign(addresses, { [name]: address.href });
    }
  };
  move(settings);
  move(ServerUrl.instance);
  Object.assign(ServerUrl.instance, { ownOrigins: [origin] });
}
