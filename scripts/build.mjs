import { createHash } from 'node:crypto';
import { existsSync } from 'node:fs';
import { mkdir, readdir, readFile, rename, rm, stat, writeFile } from 'node:fs/promises';
import { join } from 'node:path';

import { must, root } from './setup.mjs';

const CACHE = join(root, '.cache');
const SOURCES = [
  ...['src', 'assets', 'public', 'index.ts', 'main.ts', 'package-lock.json', 'tsconfig.json'],
  ...['app.json', 'babel.config.js', 'metro.config.js', 'scripts/build.mjs', 'scripts/service_worker.js'],
];
/** Long enough that no running server loses the build that it serves. */
const KEPT_DAYS = 7;

/**
 * Returns the folder with the browser app for the current sources, and builds it if there is none yet.
 * @param {{ release?: boolean }} [options] a release build lacks the parts that only serve development
 */
export async function buildWeb({ release = false } = {}) {
  const env = { EXPO_PUBLIC_DEV: release ? undefined : '1' };
  const digest = await digestOf({ ...process.env, ...env });
  const folder = join(CACHE, `web-${digest}`);
  if (existsSync(folder)) return folder;

  console.log('Building the app …');
  const draft = join(CACHE, `draft-${process.pid}`);
  try {
    await mkdir(CACHE, { recursive: true });
    await must('expo', ['export', '--platform', 'web', '--output-dir', draft], env);
    await addServiceWorker(draft, digest);
    await rename(draft, folder).catch(error => {
      if (!existsSync(folder)) throw error; // another process has finished the same build
    });
  } finally {
    await rm(draft, { recursive: true, force: true });
  }
  await removeOldBuilds();
  return folder;
}

/** A hash of the sources, and of the environment variables that go into the build. */
async function digestOf(/** @type {NodeJS.ProcessEnv} */ env) {
  const hash = createHash('sha1');
  for (const [name, value] of Object.entries(env)) {
    if (name.startsWith('EXPO_PUBLIC_') && value !== undefined) hash.update(`${name}=${value}\n`);
  }
  for (const source of SOURCES) {
    for (const file of await filesOf(join(root, source))) {
      if (!/\.test\.tsx?$/.test(file))
        hash.update(`${file}\n`).update(await readFile(join(root, source, file)));
    }
  }
  return hash.digest('hex').slice(0, 12);
}

/**
 * The files below a folder, relative to it; an empty name if the path is a file itself.
 * @returns {Promise<string[]>}
 */
async function filesOf(/** @type {string} */ path) {
  if (!existsSync(path)) return [];
  if ((await stat(path)).isFile()) return [''];
  const entries = await readdir(path, { recursive: true, withFileTypes: true });
  return entries
    .filter(it => it.isFile())
    .map(it => join(it.parentPath, it.name).slice(path.length + 1))
    .sort();
}

/** Adds a service worker, so that the app opens offline after its first visit. */
async function addServiceWorker(/** @type {string} */ folder, /** @type {string} */ digest) {
  const files = (await filesOf(folder)).filter(it => it !== 'index.html' && it !== 'metadata.json');
  const paths = ['/', ...files.map(it => encodeURI(`/${it}`))];
  const worker = await readFile(join(root, 'scripts/service_worker.js'), 'utf8');
  await writeFile(
    join(folder, 'service_worker.js'),
    `const BUILD = '${digest}';\nconst FILES = ${JSON.stringify(paths)};\n${worker}`,
  );
  const page = join(folder, 'index.html');
  const start = "addEventListener('load', () => navigator.serviceWorker?.register('/service_worker.js'));";
  const html = await readFile(page, 'utf8');
  await writeFile(page, html.replace('</body>', `  <script>${start}</script>\n</body>`));
}

async function removeOldBuilds() {
  const oldest = Date.now() - KEPT_DAYS * 24 * 3600 * 1000;
  for (const name of await readdir(CACHE)) {
    const path = join(CACHE, name);
    if (!/^(web|draft)-/.test(name) || (await stat(path)).mtimeMs > oldest) continue;
    await rm(path, { recursive: true, force: true });
  }
}
