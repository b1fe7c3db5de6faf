// What every command needs before it can begin. Plain Node: there may be no `node_modules` yet.
import { spawn } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { fileURLToPath } from 'node:url';

export const root = fileURLToPath(new URL('..', import.meta.url));

/**
 * Runs a command, one of the installed packages' too.
 * @param {string} command
 * @param {string[]} args
 * @param {Record<string, string | undefined>} [env]
 * @returns {Promise<{ ok: boolean, output: string }>}
 */
export function run(command, args, env) {
  const path = [join(root, 'node_modules/.bin'), process.env.PATH].join(delimiter);
  const child = spawn(command, args, {
    cwd: root,
    env: { ...process.env, PATH: path, NO_COLOR: '1', ...env },
    stdio: ['ignore', 'pipe', 'pipe'],
  });
  let output = '';
  for (const stream of [child.stdout, child.stderr]) {
    stream.setEncoding('utf8').on('data', text => (output += text));
  }
  return new Promise(resolve => {
    child.on('error', error => resolve({ ok: false, output: error.message }));
    child.on('close', code => resolve({ ok: code === 0, output }));
  });
}

/** Runs a command that has to succeed. */
export async function must(/** @type {Parameters<typeof run>} */ ...command) {
  const { ok, output } = await run(...command);
  if (!ok) throw new Error(`${command[0]} ${command[1].join(' ')}\n${output}`);
}

/** Installs the packages of the lock file when others, or none, are there. */
export async function installPackages() {
  const packages = (/** @type {string} */ lock) =>
    existsSync(join(root, lock)) ? JSON.parse(readFileSync(join(root, lock), 'utf8')).packages : {};
  const present = packages('node_modules/.package-lock.json');
  const isMissing = Object.entries(packages('package-lock.json')).some(
    ([path, { optional, version }]) => path && !optional && present[path]?.version !== version,
  );
  if (!isMissing) return;
  console.log('Installing the packages …');
  await must('npm', ['ci', '--no-audit', '--no-fund']);
}

const BROWSERS = [
  // The shell without windows takes half the processor time of a whole browser.
  ...['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome'].flatMap(name =>
    (process.env.PATH ?? '').split(delimiter).map(folder => join(folder, name)),
  ),
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
];

export const findBrowser = () => BROWSERS.find(existsSync);

/** Installs a Chromium and a Chinese font when the machine has none. */
export async function installBrowser() {
  const hasFont = async () =>
    process.platform !== 'linux' || (await run('fc-list', [':lang=zh'])).output.includes(':');
  const missing = [
    !findBrowser() && 'chromium-headless-shell',
    !(await hasFont()) && 'fonts-noto-cjk',
  ].filter(it => it !== false);
  if (!missing.length) return;
  if (process.getuid?.() !== 0 || !(await run('apt-get', ['--version'])).ok) {
    throw new Error(`The browser tests need ${missing.join(' and ')}; please install what is missing.`);
  }
  console.log(`Installing ${missing.join(' and ')} …`);
  await must('apt-get', ['update']);
  await must('apt-get', ['install', '-y', '--no-install-recommends', ...missing], {
    DEBIAN_FRONTEND: 'noninteractive',
  });
}
