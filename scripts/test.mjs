// npm test [-- --phones]: types, lint, unit tests and browser tests; with --phones also the checks for Android and iOS.
import { readdir, readFile, rm } from 'node:fs/promises';
import { availableParallelism, freemem } from 'node:os';
import { join } from 'node:path';

import { buildWeb } from './build.mjs';
import { installBrowser, installPackages, root, run } from './setup.mjs';

/** @typedef {{ passed: number, failed: number, output: string }} Result */

const total = { passed: 0, failed: 0 };
/** Browser tests that passed only on their second attempt. @type {string[]} */
const secondTries = [];

/** How many files of browser tests run at once. Each starts a browser and a sandbox, which take 2.5 cores and 1 GB. */
const BROWSERS = Math.max(1, Math.floor(Math.min(availableParallelism() / 2.5, freemem() / 1e9)));

/** Waits for a part of the tests and prints its result: one line, or the output of what has failed. */
async function report(/** @type {string} */ name, /** @type {Promise<Result>} */ part) {
  const start = Date.now();
  const { passed, failed, output } = await part.catch(error => ({
    passed: 0,
    failed: 1,
    output: error.message,
  }));
  total.passed += passed;
  total.failed += failed;
  const seconds = Math.round((Date.now() - start) / 1000);
  console.log(failed ? `\n✗ ${name}\n${output.trim()}\n` : `✓ ${name} (${passed}, ${seconds} s)`);
  return !failed;
}

/** Runs a command that counts as one test. */
async function check(/** @type {Parameters<typeof run>} */ ...command) {
  const { ok, output } = await run(...command);
  return { passed: Number(ok), failed: Number(!ok), output };
}

const cached = (/** @type {string} */ tool) => ['--cache', '--cache-location', `.cache/${tool}.json`];

/** @param {string[]} projects @param {string[]} options */
async function unitTests(projects, options, share = '1/1') {
  const file = join(root, `.cache/jest_${projects[0]}_${share[0]}.json`);
  await rm(file, { force: true });
  const { ok, output } = await run(
    'jest',
    [...options, '--json', `--outputFile=${file}`, '--selectProjects', ...projects],
    { SHARE: share },
  );
  const result = JSON.parse(await readFile(file, 'utf8').catch(() => 'null'));
  if (!result) return { passed: 0, failed: 1, output };
  const broken = result.testResults.filter((/** @type {{ status: string }} */ it) => it.status === 'failed');
  return {
    passed: result.numPassedTests,
    failed: result.numFailedTests + result.numRuntimeErrorTestSuites || Number(!ok),
    output: broken
      .map((/** @type {{ name: string, message: string }} */ it) => `${it.name}\n${it.message}`)
      .join('\n'),
  };
}

async function browserTests() {
  const files = (await readdir(join(root, 'e2e'))).filter(it => it.endsWith('.test.ts'));
  const { ok, output } = await run(
    'node',
    [
      ...['--import', 'tsx', '--test', '--test-reporter', 'spec', `--test-concurrency=${BROWSERS}`],
      ...files.map(it => join('e2e', it)),
    ],
    { WEB_DIR: await buildWeb() },
  );
  secondTries.push(...(output.match(/Tried again: .*/g) ?? []));
  const count = (/** @type {string} */ word) =>
    Number(output.match(new RegExp(`^ℹ ${word} (\\d+)$`, 'm'))?.[1] ?? 0);
  return {
    passed: count('pass'),
    failed: count('fail') + count('cancelled') || Number(!ok),
    output: output.slice(Math.max(0, output.indexOf('✖ failing tests:'))),
  };
}

async function build() {
  await buildWeb();
  return { passed: 1, failed: 0, output: '' };
}

await Promise.all([installPackages(), installBrowser()]).catch(error => {
  console.error(error.message);
  process.exit(1);
});
const parts = [
  report('types', check('tsc', ['-p', 'tsconfig.json'])),
  report('types of the browser version', check('tsc', ['-p', 'tsconfig.web.json'])),
  report('lint', check('eslint', ['.', '--max-warnings', '0', ...cached('eslint')])),
  report('format', check('prettier', ['--check', '.', ...cached('prettier')])),
  report('imports', check('node', ['scripts/import_circles.mjs'])),
  report('unit tests', unitTests(['browser', 'phone'], ['--maxWorkers=50%'])),
];
const withPhones = process.argv.includes('--phones');
if (withPhones) {
  parts.push(
    report('native projects', check('node', ['scripts/native_projects.mjs'])),
    report('phone bundles', check('node', ['scripts/phone_bundles.mjs'])),
  );
}
const isBuilt = await report('browser build', build());
await Promise.all(parts);
if (withPhones) {
  const onPhone = (/** @type {string} */ system, share = '1/1') => {
    // Only `app.test` can be split into shares. The first process also runs the other tests.
    const files = share.startsWith('1/') ? [] : ['--testPathPattern', 'phones/app.test'];
    return report(`the app on ${system}, ${share}`, unitTests([system], ['--forceExit', ...files], share));
  };
  await Promise.all([onPhone('ios'), ...['1/4', '2/4', '3/4', '4/4'].map(it => onPhone('android', it))]);
}
// Run alone, since they would time out on a busy machine.
if (isBuilt) await report('browser tests', browserTests());

for (const line of secondTries) console.log(`! ${line}`);
console.log(`${total.passed} passed, ${total.failed} failed`);
process.exitCode = total.failed ? 1 : 0;
