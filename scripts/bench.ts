// npm run bench [-- <part of a name>]: measures the start, then runs the measurements in `scripts/bench/`; some have
// limits.
import { readdir } from 'node:fs/promises';
import { join, parse } from 'node:path';

import type { Browser, Page } from 'playwright-core';

import { startOwnSandbox } from '../e2e/own_sandbox';
import { launchBrowser, Phone, type PhoneOptions } from '../e2e/phone';
import { buildWeb } from './build.mjs';
import { buildEmptyPage } from './empty_page';
import { rootShown } from './root_shown';

/**
 * The type of the functions that the files in `scripts/bench/` export. Each returns figures by name, as `[value,
 * limit]` if there is a limit. `turnOn` opens further browser contexts, optionally signed in.
 */
export type Measure = (
  page: Page,
  address: string,
  turnOn: (options?: PhoneOptions) => Promise<Phone>,
) => Promise<Record<string, number | [value: number, most: number]>>;

const ROUNDS = 7;
/** The times of the first paint vary by a fifth, so their median needs more runs. */
const FIRST_PICTURES = 21;
const MOST_TIME = 1.8;
const MOST_SCRIPT = 1.2;
/** In milliseconds; users notice a longer wait. */
const MOST_WAIT = 100;

async function bench() {
  const browser = await launchBrowser();
  const wanted = process.argv[2] ?? '';
  if ('start'.includes(wanted)) await benchStart(browser);
  const folder = join(__dirname, 'bench');
  for (const file of (await readdir(folder)).filter(it => it.includes(wanted))) {
    for (const measure of Object.values((await import(join(folder, file))) as Record<string, Measure>)) {
      const sandbox = await startOwnSandbox();
      const turnOn = (options?: PhoneOptions) => Phone.turnOn(browser, sandbox.url, options);
      try {
        for (const [name, figure] of Object.entries(
          await measure((await turnOn()).page, sandbox.url, turnOn),
        )) {
          if (Array.isArray(figure)) judge(`${parse(file).name}: ${name}`, ...figure);
          else console.log(`       ${parse(file).name}: ${name}: ${rounded(figure)}`);
        }
      } catch (error) {
        console.log(`FAILS: ${file}: ${String(error)}`);
        process.exitCode = 1;
      }
      await Promise.all(browser.contexts().map(it => it.close()));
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
  for (let round = 0; round < FIRST_PICTURES; round++) {
    appRuns.push(await openFirst(browser, app.url));
    emptyRuns.push(await openFirst(browser, empty.url));
  }
  const waits = await waitsAfterSplash(browser, app.url);
  await app.stop();
  await empty.stop();

  const appTime = median(appRuns.map(it => it.time));
  const emptyTime = median(emptyRuns.map(it => it.time));
  console.log(`first picture: ${appTime.toFixed()} ms; an empty page: ${emptyTime.toFixed()} ms`);
  judge('first picture, times the empty page', appTime / emptyTime, MOST_TIME);
  for (const [who, times] of Object.entries(waits))
    judge(`wait after the splash’s three seconds, ${who}, ms`, median(times), MOST_WAIT);
  judge('script before the first picture, MB', median(appRuns.map(it => it.script)) / 1e6, MOST_SCRIPT);
}

function judge(name: string, value: number, limit: number) {
  console.log(`${value <= limit ? 'holds' : 'FAILS'}: ${name}: ${rounded(value)}, at most ${limit}`);
  if (value > limit) process.exitCode = 1;
}

const rounded = (value: number) => Number(value.toFixed(2));
const median = (values: number[]) => values.sort((a, b) => a - b)[values.length >> 1]!;

/** A file cache with the maximum number of entries. */
const fullFileIndex = () =>
  Object.fromEntries(
    Array.from({ length: 200 }, (_, key) => {
      const record = { key, relativePath: `${key}.bin`, validTill: 0, eTag: null, usedAt: Date.now() };
      return [`cache/files/defaultCache/${key}`, JSON.stringify(JSON.stringify(record))];
    }),
  );

/**
 * A new browser context with a full file cache. Its CPU is not throttled: first paints would vary by half, and on slow
 * machines the root page would not be ready when the splash ends.
 */
const phoneWithFiles = (browser: Browser, url: string, user?: string) =>
  Phone.turnOn(browser, url, { user, stored: fullFileIndex() });

/**
 * Measures the wait after the splash for a visitor without stored data, and for a user who returns to a stored feed.
 */
async function waitsAfterSplash(browser: Browser, url: string) {
  const waits = { 'a new visitor': [] as number[], 'a user with her feed': [] as number[] };
  for (let round = 0; round < ROUNDS; round++) {
    const visitor = await phoneWithFiles(browser, url);
    waits['a new visitor'].push(await waitAfterSplash(visitor));
    await visitor.turnOff();
  }
  const anna = await phoneWithFiles(browser, url, 'anna');
  await anna.launch();
  await anna.until(() => anna.page.evaluate(() => localStorage.getItem('cache/model/HomeFrameViewModel')));
  for (let round = 0; round < ROUNDS; round++)
    waits['a user with her feed'].push(await waitAfterSplash(anna));
  await anna.turnOff();
  return waits;
}

/** Milliseconds from the end of the splash's countdown until the root page was painted. */
async function waitAfterSplash(phone: Phone) {
  // Other start steps use timers of three seconds too; the countdown is the last one before the root page opens.
  await phone.page.addInitScript(`if (!('splashIsDue' in window)) {
    window.splashIsDue = NaN;
    const start = setTimeout;
    window.setTimeout = (task, time, ...rest) => {
      if (time === 3000 && !performance.getEntriesByName('root opens').length) splashIsDue = performance.now() + time;
      return start(task, time, ...rest);
    };
  }`);
  await phone.launch();
  const { opened, painted } = await rootShown(phone.page, '[role="tablist"]');
  const due = await phone.page.evaluate<number>('splashIsDue');
  if (!(due < opened + 5)) throw new Error('The countdown of the splash was not found among the timers');
  return painted - due;
}

/** Opens a page without a cache, and measures its first paint. */
async function openFirst(browser: Browser, url: string) {
  const phone = await phoneWithFiles(browser, url);
  const { page } = phone;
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
