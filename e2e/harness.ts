// A journey is a browser test that uses the app as a user does. `npm run e2e e2e/payment.test.ts` runs one file.
//
//   import { journey } from './harness';
//
//   journey('a cancelled payment can be retried', { user: 'anna' }, async phone => {
//     await phone.open('/shopTogether'); // default: the root page
//     await phone.tap('去付款');
//     await phone.tap('取消支付');
//     await phone.see('支付失败');
//   });
//
// `phone.page` is Playwright's page for everything else. Covered pages stay in the document: take the last match.
// The sandbox can fail on demand, and a second user can take part:
//
//   journey('a failing server shows an error to two users', { user: 'anna' }, async (anna, turnOn) => {
//     const ben = await turnOn({ user: 'ben' });
//     await anna.spoil({ path: '/app/order/*', status: 500 });
//     for (const phone of [anna, ben]) {
//       phone.expectError(/500/);
//       await phone.open('/myOrderPage');
//       await phone.see('刷新重试');
//     }
//   });
import assert from 'node:assert/strict';
import { join } from 'node:path';
import { after, test } from 'node:test';

import { root } from '../scripts/setup.mjs';
import { startOwnSandbox } from './own_sandbox';
import { callSandbox, launchBrowser, Phone, type PhoneOptions } from './phone';

/** One sandbox and one browser serve all journeys of a file. Files run in parallel. */
async function startWorld() {
  const sandbox = await startOwnSandbox();
  try {
    return { sandbox, browser: await launchBrowser() };
  } catch (error) {
    await sandbox.stop(); // or the test process would never end
    throw error;
  }
}
let world: ReturnType<typeof startWorld> | undefined;

after(async () => {
  const { sandbox, browser } = (await world?.catch(() => null)) ?? {};
  await browser?.close();
  await sandbox?.stop();
});

type Journey = (phone: Phone, turnOn: (options?: PhoneOptions) => Promise<Phone>) => Promise<void>;

interface Options extends PhoneOptions {
  /** Milliseconds, for a journey that is much longer than the others. */
  timeLimit?: number;
}

/** Defines a test with a fresh phone. Unexpected console errors fail it, and a failure saves screenshots. */
export function journey(name: string, ...rest: [body: Journey] | [options: Options, body: Journey]) {
  const [options, body] = rest.length === 1 ? [{}, rest[0]] : rest;
  test(name, { timeout: options.timeLimit ?? 240_000 }, async t => {
    try {
      await attempt();
    } catch (error) {
      // Retry once in CI, where a busy machine may cause a timeout. Developers see the first failure.
      if (!process.env.CI) throw error;
      t.diagnostic(`Tried again: ${name}: ${String(error).split('\n')[0]}`);
      await attempt();
    }
  });

  async function attempt() {
    const { sandbox, browser } = await (world ??= startWorld());
    await callSandbox(sandbox.url, 'reset');
    const phones: Phone[] = [];
    const turnOn = async (its?: PhoneOptions) => {
      const phone = await Phone.turnOn(browser, sandbox.url, its);
      phones.push(phone);
      return phone;
    };
    try {
      await body(await turnOn(options), turnOn);
      for (const { errors } of phones) assert.deepEqual(errors, [], 'errors on the console');
    } catch (error) {
      const notes = await Promise.all(phones.map((phone, index) => describe(phone, `${name} ${index + 1}`)));
      if (error instanceof Error) error.stack += `\n${notes.join('\n')}`;
      throw error;
    } finally {
      await Promise.all(phones.map(it => it.turnOff()));
    }
  }
}

/** A phone's screenshot and console errors, for the test report. */
async function describe(phone: Phone, name: string): Promise<string> {
  const path = join(root, 'shots', `failed ${name.replaceAll('/', '_')}.png`);
  const picture = await phone.page.screenshot({ path }).then(
    () => path,
    () => 'no picture',
  );
  return [picture, ...phone.errors].join('\n');
}
