// npm test [-- --phones]: types, lint, unit tests and browser tests; with --phones the bundles for Android and iOS too.
import { readdir, readFile, rm } from 'node:fs/promises';
import { join } from 'node:path';

import { buildWeb } from './build.mjs';
import { installBrowser, installPackages, root, run } from './setup.mjs';

/** @typedef {{ passed: number, failed: number, output: string }} Result */

const total = { passed: 0, failed: 0 };

/** Runs one part and tells how it went: one line, or everything about what failed. */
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

/** A command that passes or fails as a whole. */
async function check(/** @type {Parameters<typeof run>} */ ...command) {
  const { ok, output } = await run(...command);
  return { passed: Number(ok), failed: Number(!ok), output };
}

async function unitTests() {
  const file = join(root, '.cache/jest.json');
  await rm(file, { force: true });
  const { ok, output } = await run('jest', ['--maxWorkers=50%', '--json', `--outputFile=${file}`]);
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
  const { ok, output } = await run('node', [
    ...['--import', 'tsx', '--test', '--test-reporter', 'spec'],
    ...files.map(it => join('e2e', it)),
  ]);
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

await Promise.all([installPackages(), installBrowser()]);
const parts = [
  report('types', check('tsc', ['-p', 'tsconfig.json'])),
  report('types of the browser halves', check('tsc', ['-p', 'tsconfig.web.json'])),
  report('lint', check('eslint', ['.', '--max-warnings', '0'])),
  report('format', check('prettier', ['--check', '.'])),
  report('unit tests', unitTests()),
];
if (process.argv.includes('--phones')) {
  const platforms = ['--platform', 'android', '--platform', 'ios'];
  parts.push(
    report('phone builds', check('expo', ['export', ...platforms, '--output-dir', '.cache/phones'])),
  );
}
const isBuilt = await report('browser build', build());
await Promise.all(parts);
// Alone, because a loaded machine shows late what they wait for.
if (isBuilt) await report('browser tests', browserTests());

console.log(`${total.passed} passed, ${total.failed} failed`);
process.exitCode = total.failed ? 1 : 0;
