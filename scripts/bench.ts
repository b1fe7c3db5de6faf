// npm run bench: how soon the app shows something, against its limits; then every measurement in `scripts/bench/`.
import { readdir } from 'node:fs/promises';
import { join } from 'node:path';

import type { Browser, Page } from 'playwright-core';

import { startOwnSandbox } from '../e2e/own_sandbox';
import { launchBrowser, Phone } from '../e2e/phone';
import { buildWeb } from './build.mjs';
import { buildEmptyPage } from './empty_page';

/** A file in `scripts/bench/` exports one: it opens what it needs and answers numbers by name. */
type Measure = (page: Page, address: string) => Promise<Record<string, number>>;

const ROUNDS = 7;
const MOST_TIME = 1.8;
const MOST_SCRIPT = 1.2;

async function bench() {
  const browser = await launchBrowser();
  await benchStart(browser);
  const folder = join(__dirname, 'bench');
  for (const file of await readdir(folder)) {
    for (const measure of Object.values((await import(join(folder, file))) as Record<string, Measure>)) {
      const sandbox = await startOwnSandbox();
      const phone = await Phone.turnOn(browser, sandbox.url);
      console.log(file, await measure(phone.page, sandbox.url));
      await phone.turnOff();
      await sandbox.stop();
    }
  }
  await browser.close();
}

/** Compares the release build with an Expo page that only says "Hello". */
async function benchStart(browser: Browser) {
  const app = await startOwnSandbox(await buildWeb({ release: true }));
  const empty = await startOwnSandbox(await buildEmptyPage());
  const appRuns = [];
  const emptyRuns = [];
  for (let round = 0; round < ROUNDS; round++) {
    appRuns.push(await openFirst(browser, app.url));
    emptyRuns.push(await openFirst(browser, empty.url));
  }
  await app.stop();
  await empty.stop();

  const appTime = median(appRuns.map(it => it.time));
  const emptyTime = median(emptyRuns.map(it => it.time));
  console.log(`first picture: ${appTime.toFixed()} ms; an empty page: ${emptyTime.toFixed()} ms`);
  judge('first picture, times the empty page', appTime / emptyTime, MOST_TIME);
  judge('script before the first picture, MB', median(appRuns.map(it => it.script)) / 1e6, MOST_SCRIPT);
}

function judge(name: string, value: number, limit: number) {
  console.log(`${value <= limit ? 'holds' : 'FAILS'}: ${name}: ${value.toFixed(2)}, at most ${limit}`);
  if (value > limit) process.exitCode = 1;
}

const median = (values: number[]) => values.sort((a, b) => a - b)[values.length >> 1]!;

/** Opens a page for the first time, on a processor that is four times slower. */
async function openFirst(browser: Browser, url: string) {
  const phone = await Phone.turnOn(browser, url);
  const { page } = phone;
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  await page.goto(url);
  const result = await page.evaluate(async () => {
    const time = await new Promise<number>(resolve => {
      const observer = new PerformanceObserver(list => {
        const paint = list.getEntriesByName('first-contentful-paint')[0];
        if (paint) resolve(paint.startTime);
      });
      observer.observe({ type: 'paint', buffered: true });
    });
    const script = performance
      .getEntriesByType('resource')
      .map(it => it as PerformanceResourceTiming)
      .filter(it => it.name.endsWith('.js') && it.responseEnd <= time)
      .reduce((sum, it) => sum + it.decodedBodySize, 0);
    return { time, script };
  });
  await phone.turnOff();
  return result;
}

void bench();
