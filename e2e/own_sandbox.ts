import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

import { startSandbox } from '../sandbox/server';
import { buildWeb } from '../scripts/build.mjs';

/** Starts a sandbox with free ports and data of its own. Without `webDir` it serves a build of the current sources. */
export async function startOwnSandbox(webDir = process.env.WEB_DIR) {
  const dataDir = await mkdtemp(join(tmpdir(), 'sandbox-'));
  const sandbox = await startSandbox({ port: 0, dataDir, webDir: webDir ?? (await buildWeb()) });
  const stop = async () => {
    await sandbox.close();
    await rm(dataDir, { recursive: true });
  };
  return { url: sandbox.url, stop };
}
