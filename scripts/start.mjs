// npm start [-- --fresh]: serves the app and the sandbox, its local backend. `npm run dev` also reloads edited files.
import { fork, spawn } from 'node:child_process';
import { once } from 'node:events';
import { createServer } from 'node:net';
import { join } from 'node:path';

import { buildWeb } from './build.mjs';
import { installPackages, root } from './setup.mjs';

const isDev = process.argv.includes('--dev');
const port = Number(process.env.PORT ?? 8080);

async function isPortFree(/** @type {number} */ it) {
  const server = createServer().listen(it, process.env.HOST ?? '127.0.0.1');
  return once(server, 'listening').then(
    () => once(server.close(), 'close').then(() => true),
    () => false,
  );
}

/** Runs the sandbox in a child process. It ends when its IPC channel closes, so also if this process is killed. */
const startSandbox = (/** @type {NodeJS.ProcessEnv} */ env, /** @type {'inherit' | 'ignore'} */ output) =>
  fork(
    join(root, 'sandbox/main.ts'),
    process.argv.filter(it => it === '--fresh'),
    {
      cwd: root,
      execArgv: ['--import', 'tsx'],
      env: { ...process.env, ...env },
      stdio: ['ignore', output, 'inherit', 'ipc'],
    },
  );

/** Starts Metro, which serves the app on `port`, and the sandbox on the next port. */
function startDev() {
  const sandbox = startSandbox({ PORT: `${port + 1}` }, 'ignore');
  const metro = spawn(join(root, 'node_modules/.bin/expo'), ['start', '--port', `${port}`], {
    cwd: root,
    env: { ...process.env, EXPO_PUBLIC_DEV: '1', EXPO_PUBLIC_SANDBOX: `http://127.0.0.1:${port + 1}` },
    stdio: 'inherit',
  });
  metro.on('exit', stop);
  process.on('exit', () => metro.kill());
  return sandbox;
}

const stop = () => sandbox.connected && sandbox.disconnect();

for (const it of isDev ? [port, port + 1, port + 2] : [port, port + 1]) {
  if (await isPortFree(it)) continue;
  console.error(`Port ${it} is in use. Choose another: PORT=9000 npm start`);
  process.exit(1);
}
await installPackages();
const sandbox = isDev ? startDev() : startSandbox({ WEB_DIR: await buildWeb() }, 'inherit');
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, stop);
sandbox.on('exit', code => process.exit(code ?? 0));
