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

/** Milliseconds; a busy machine takes its time over a process. */
const START_TIME = 30_000;
// And over each answer.
configure({ asyncUtilTimeout: 10_000 });

/**
 * Gives the tests of a file a sandbox of their own, which the app's real requests go to. Each test begins with
 * fresh data and nobody signed in.
 *
 *     const sandbox = withSandbox();
 *     test('the list shows her orders', async () => {
 *       await sandbox.signIn('anna');
 */
export function withSandbox() {
  const dataDir = mkdtempSync(join(tmpdir(), 'sandbox-'));
  // A process of its own: its packages do not run in the browser that the tests pretend to be.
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
    /** Sets a switch by name. */
    call,
    spoil: (fault: Fault) => call('switch', fault),
    async signIn(user: string): Promise<LoginEntity> {
      const kept = await call<Record<string, string>>('session', { user });
      const account = LoginEntity.fromJson(JSON.parse(JSON.parse(kept['preferences/loginUserInfo']!)));
      VeskBase.accessToken = account.accessToken;
      return account;
    },
    /** What the app has asked for since the test began, with this in the address. */
    async requests(part = ''): Promise<LoggedRequest[]> {
      const { data } = await axios.get<LoggedRequest[]>(`${url}/_test/requests`);
      return data.filter(it => it.url.includes(part));
    },
  };
}

/** What a server says that has stopped waiting for the one behind it. */
export const busyAnswer = <D>() =>
  Object.assign(new HttpData<D>({}), {
    statusCode: 500,
    response: new Response({ errorType: HttpErrorType.task }),
  });

/** The server does the next thing that it is asked by this endpoint, but its answer gets lost; `answer` comes instead. */
export function loseAnswer<D, P extends object>(
  { prototype }: { prototype: Api<D, P> },
  answer = new HttpData<D>({}),
) {
  const { start } = prototype;
  jest.spyOn(prototype, 'start').mockImplementationOnce(async function (this: Api<D, P>, ...args) {
    await start.apply(this, args);
    return answer;
  });
}

/** Leads the app to the sandbox on `url`; otherwise the page's own address decides. */
function moveServers(url: string) {
  const { hostname, port, host } = new URL(url);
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
  Object.assign(ServerUrl.instance, { ownHosts: new Set([host]) });
}
