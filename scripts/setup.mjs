// Installs what the other scripts need. Imports only Node's own modules, since `node_modules` may not exist yet.
import { spawn } from 'node:child_process';
import { existsSync, readFileSync, rmSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { fileURLToPath } from 'node:url';

export const root = fileURLToPath(new URL('..', import.meta.url));
/** npm writes this file after it has installed all packages. */
const INSTALLED_LOCK = 'node_modules/.package-lock.json';
/** A copy of the patches that were applied to the installed packages. */
const APPLIED_PATCHES = 'node_modules/.patches';
const SIGNALS = ['SIGINT', 'SIGTERM', 'SIGHUP'];

/**
 * Runs a command of the system or of an installed package. Resolves with `ok: false` if it fails.
 * @param {string} command
 * @param {string[]} args
 * @param {Record<string, string | undefined>} [env]
 * @param {AbortSignal} [signal] kills the command
 * @returns {Promise<{ ok: boolean, output: string }>}
 */
export function run(command, args, env, signal) {
  const path = [join(root, 'node_modules/.bin'), process.env.PATH].join(delimiter);
  const child = spawn(command, args, {
    cwd: root,
    env: { ...process.env, PATH: path, NO_COLOR: '1', ...env },
    stdio: ['ignore', 'pipe', 'pipe'],
    signal,
    killSignal: 'SIGKILL',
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

/** Runs a command, and throws an error with its output if it fails. */
export async function must(/** @type {Parameters<typeof run>} */ ...command) {
  const { ok, output } = await run(...command);
  if (!ok) throw new Error(`This command failed: ${command[0]} ${command[1].join(' ')}\n${output}`);
}

/** Runs `npm ci` when the installed packages or their patches differ from the repository's. */
export async function installPackages() {
  const packages = (/** @type {string} */ lock) =>
    existsSync(join(root, lock)) ? JSON.parse(readFileSync(join(root, lock), 'utf8')).packages : {};
  const present = packages(INSTALLED_LOCK);
  const isMissing = Object.entries(packages('package-lock.json')).some(
    ([path, { optional, version }]) => path && !optional && present[path]?.version !== version,
  );
  // A changed patch needs fresh packages. If `APPLIED_PATCHES` is missing, `npm ci` was run by hand, or interrupted
  // before `postinstall`: then the patches are applied here.
  const arePatched = async () =>
    existsSync(join(root, APPLIED_PATCHES))
      ? await run('diff', ['-r', '-x', 'README.md', 'patches', APPLIED_PATCHES])
      : await run('patch-package', ['--error-on-fail']);
  if (isMissing || !(await arePatched()).ok) await replacePackages();
  await run('cp', ['-R', 'patches/.', APPLIED_PATCHES]);
}

async function replacePackages() {
  console.log('Installing the packages …');
  // Removed first, or packages that are only half deleted could count as installed at the next start.
  rmSync(join(root, INSTALLED_LOCK), { force: true });
  // After Ctrl-C or an error, npm would go on in the background and collide with the next `npm ci`.
  const install = new AbortController();
  const quit = () => process.exit(130);
  process.on('exit', () => install.abort());
  for (const it of SIGNALS) process.on(it, quit);
  await must('npm', ['ci', '--no-audit', '--no-fund'], {}, install.signal);
  for (const it of SIGNALS) process.off(it, quit);
}

const BROWSERS = [
  // The headless shell takes half the CPU time of the full browser.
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
  /** What is missing, by the name of its Debian package. @type {Record<string, string>} */
  const missing = {
    ...(!findBrowser() && { 'chromium-headless-shell': 'Chromium or Google Chrome' }),
    ...(!(await hasFont()) && { 'fonts-noto-cjk': 'a Chinese font such as Noto Sans CJK' }),
  };
  const packages = Object.keys(missing);
  if (!packages.length) return;
  if (process.getuid?.() !== 0 || !(await run('apt-get', ['--version'])).ok) {
    throw new Error(`Please install ${Object.values(missing).join(' and ')} for the browser tests.`);
  }
  console.log(`Installing ${packages.join(' and ')} …`);
  await must('apt-get', ['update']);
  await must('apt-get', ['install', '-y', '--no-install-recommends', ...packages], {
    DEBIAN_FRONTEND: 'noninteractive',
  });
}
