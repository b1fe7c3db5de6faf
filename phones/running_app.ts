/* eslint-disable @typescript-eslint/no-require-imports -- the app reads `process.env` when it is loaded */
import { fork } from 'node:child_process';
import { once } from 'node:events';
import { rmSync } from 'node:fs';
import { join } from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';

import { createElement } from 'react';
import { AppRegistry, Linking } from 'react-native';
import { create, type ReactTestInstance, type ReactTestRenderer } from 'react-test-renderer';

import { OverlayHost } from '@/platform/view/overlay_host';
import type { AppRoute } from '@/vesk_base/router/app_route';
import { VeskApplication } from '@/vesk_base/vesk_application';

import { home } from './disk';
import { layOut } from './layout/measures';
import { isAsking } from './network';
import { refusalsIn } from './refusals';

const { phoneStores } = globalThis as unknown as { phoneStores: Record<string, Map<string, string>> };
/** Errors that fail no test: the renderer's deprecation warning, and the gallery's pages that are broken on purpose. */
const EXPECTED = /react-test-renderer is deprecated|(page that|This view) cannot be drawn/;
/** Runs the whole app without a screen, signed in as Anna, against a sandbox of its own. */
export class RunningApp {
  url = '';
  private readonly faults = new Set<string>();
  private renderer?: ReactTestRenderer;
  private readonly sandbox = fork(join(__dirname, '../sandbox/main.ts'), {
    execArgv: ['--import', 'tsx'],
    env: { ...process.env, PORT: '0', DATA_DIR: join(home, 'sandbox') },
    stdio: ['ignore', 'pipe', 'inherit', 'ipc'],
  });

  get root() {
    return this.renderer!.root;
  }

  /** Starts the app by a deep link. */
  async start(link: string) {
    this.url = String((await once(this.sandbox.stdout!, 'data'))[0]).trim();
    Object.assign(process.env, { EXPO_PUBLIC_SANDBOX: this.url, EXPO_PUBLIC_DEV: '1' });
    const kept = await this.tell('session', { user: 'anna' });
    for (const [path, text] of Object.entries({
      ...kept,
      'preferences/is_agree_privacy_agreement_version': '3',
    })) {
      const [store, key] = path.split('/');
      phoneStores[store!]!.set(key!, text);
    }

    process.on('uncaughtException', error => this.note([error]));
    jest.spyOn(console, 'error').mockImplementation((...parts) => this.note(parts));
    // The app logs the errors that it catches. Failed requests are expected; programming errors are not.
    jest.spyOn(console, 'log').mockImplementation(line => {
      if (process.env.LOG) process.stdout.write(`${line}\n`);
      if (/(Type|Reference|Syntax)Error|Invariant|Cannot find/.test(line)) this.note([line]);
    });
    jest.spyOn(console, 'warn').mockImplementation(() => {});
    jest.mocked(Linking.getInitialURL).mockResolvedValue(link);
    const register = jest.spyOn(AppRegistry, 'registerComponent');
    require('../index');
    this.renderer = create(createElement(register.mock.lastCall![1]()));
  }

  async stop() {
    this.renderer?.unmount();
    this.sandbox.disconnect();
    await once(this.sandbox, 'exit');
    rmSync(home, { recursive: true, force: true });
  }

  /** Calls a `/_test/` address of the sandbox. */
  async tell(name: string, body: object) {
    const headers = { 'content-type': 'application/json' };
    const reply = await fetch(`${this.url}/_test/${name}`, {
      method: 'POST',
      headers,
      body: JSON.stringify(body),
    });
    return (await reply.json()) as Record<string, string>;
  }

  /** Waits until no request is running and the layout no longer changes. */
  async settle() {
    for (let round = 0, quiet = 0; round < 40 && quiet < 2; round++) {
      await sleep(15);
      quiet = layOut(this.renderer!) || isAsking() ? 0 : quiet + 1;
    }
  }

  /** Collects what a phone would reject in the mounted views. */
  inspect() {
    for (const { node, hasGestureRoot } of this.inFront())
      for (const it of refusalsIn(node, { hasGestureRoot })) this.faults.add(it);
  }

  /** The view of a route, if it is one of the uppermost two. */
  viewOf({ key }: AppRoute): ReactTestInstance | undefined {
    return this.inFront().find(({ node }) => node.props.route?.key === key)?.node;
  }

  /**
   * The two uppermost routes and the overlays. The root page is large, so it is included only when nothing covers it.
   */
  private inFront() {
    const keys = VeskApplication.routeObserver.routes.map(it => it.key);
    const front = keys.length > 1 ? keys.slice(1).slice(-2) : keys;
    const isHost = (it: ReactTestInstance) => it.type === OverlayHost;
    return this.root
      .findAll(it => isHost(it) || (it.type as { name?: string }).name === 'RouteView', { deep: false })
      .filter(it => isHost(it) || front.includes(it.props.route.key))
      .map(node => ({ node, hasGestureRoot: !isHost(node) }));
  }

  /** Returns the errors since the last call of this method. */
  takeFaults() {
    const faults = [...this.faults];
    this.faults.clear();
    return faults;
  }

  private note(parts: unknown[]) {
    const text = parts.map(it => (it as Error | null)?.stack ?? String(it)).join(' ');
    if (!EXPECTED.test(text)) this.faults.add(text.slice(0, 700));
  }
}
