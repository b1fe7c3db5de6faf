import { setTimeout as sleep } from 'node:timers/promises';

import { type Browser, chromium, type Locator, type Page } from 'playwright-core';

import type { Fault, LoggedRequest } from '../sandbox/observer';
import { findBrowser } from '../scripts/setup.mjs';

/** Milliseconds after which a journey stops waiting for something and fails. */
const TIMEOUT = 25_000;

const executablePath = findBrowser();
if (!executablePath) {
  console.error('Please install Chromium or Google Chrome.');
  process.exit(1);
}

/** Starts a browser with a fake camera and microphone and without access to the internet. */
export const launchBrowser = () =>
  chromium.launch({
    executablePath,
    args: [
      '--use-fake-device-for-media-stream',
      '--use-fake-ui-for-media-stream',
      '--allow-loopback-in-peer-connection',
      '--disable-background-networking',
      '--disable-component-update',
      '--disable-sync',
      '--host-resolver-rules=MAP * ~NOTFOUND, EXCLUDE 127.0.0.1, EXCLUDE localhost, EXCLUDE *.localhost',
    ],
  });

export interface PhoneOptions {
  /** The name of a user in the sandbox. Without it, the user is a visitor. */
  user?: string;
  /** Shows the chats as in the staff's app. By default they show as in the customers' app. */
  role?: 'staff';
  /** True: nothing is stored yet, not even the consent to the privacy policy. By default the consent is stored. */
  isFirstStart?: boolean;
  /** Further entries for the browser's storage. */
  stored?: Record<string, string>;
  width?: number;
  height?: number;
  /** True: the app can start offline. Off by default, since a service worker hides requests from Playwright. */
  serviceWorker?: boolean;
}

/** The app in a phone-sized browser window with its own storage, usually with the privacy policy accepted. */
export class Phone {
  readonly errors: string[] = [];
  private readonly expected: RegExp[] = [];

  private constructor(
    readonly page: Page,
    private readonly url: string,
    private readonly role?: string,
  ) {
    page.on('pageerror', error => this.note(error.stack ?? error.message));
    page.on('console', message => {
      if (message.type() === 'error') this.note(`${message.text()} ${message.location().url}`);
    });
  }

  static async turnOn(browser: Browser, url: string, options: PhoneOptions = {}): Promise<Phone> {
    const { user, width = 375, height = 812, serviceWorker = false } = options;
    const stored = {
      ...(!options.isFirstStart && { 'preferences/is_agree_privacy_agreement_version': '3' }),
      ...options.stored,
      ...(user && (await callSandbox(url, 'session', { user }))),
    };
    const localStorage = Object.entries(stored).map(([name, value]) => ({ name, value }));
    const context = await browser.newContext({
      viewport: { width, height },
      isMobile: true,
      hasTouch: true,
      locale: 'zh-CN',
      timezoneId: 'Asia/Shanghai',
      serviceWorkers: serviceWorker ? 'allow' : 'block',
      storageState: { cookies: [], origins: [{ origin: url, localStorage }] },
    });
    context.setDefaultTimeout(TIMEOUT);
    const page = await context.newPage();
    tapLikeAPerson(page);
    return new Phone(page, url, options.role);
  }

  private get context() {
    return this.page.context();
  }

  async turnOff() {
    await this.context.close();
  }

  /** Starts the app directly on a page, without the splash and with the example argument from its route definition. */
  async open(route = '/root') {
    await this.page.goto('about:blank'); // since a change of the hash alone would not restart the app
    await this.page.goto(`${this.url}/${this.role ? `?role=${this.role}` : ''}${route && `#${route}`}`);
  }

  /** Starts the app as users do, with the splash. */
  launch() {
    return this.open('');
  }

  /** Waits for a condition that no element shows, such as a request that has arrived or a value that is stored. */
  async until(holds: () => unknown, what = String(holds)) {
    const end = Date.now() + TIMEOUT;
    while (!(await holds())) {
      if (Date.now() > end) throw new Error(`Timed out waiting for: ${what}`);
      await sleep(50);
    }
  }

  /** Waits until an element, or the last match of a text, has stopped moving, as after a page transition. */
  async atRest(what: string | RegExp | Locator) {
    const found = typeof what === 'string' || what instanceof RegExp ? this.page.getByText(what) : what;
    await found.last().evaluate(async element => {
      let place = '';
      for (let still = 0; still < 12; still++) {
        await new Promise(requestAnimationFrame);
        const now = JSON.stringify(element.getBoundingClientRect());
        if (now !== place) still = 0;
        place = now;
      }
    });
  }

  /** Waits until buttons accept a tap again. They ignore a second tap within a second, and no element shows that. */
  outlastTapGuard() {
    return sleep(1100);
  }

  async tap(text: string | RegExp) {
    await this.page.getByText(text, { exact: true }).last().tap();
  }

  /** Waits until the text shows. */
  async see(text: string | RegExp) {
    await this.page.getByText(text).last().waitFor();
  }

  /** Logs out in the settings. Call this while the Mine tab shows. */
  async logOut() {
    await this.page.getByRole('button', { name: '设置', exact: true }).tap();
    await this.tap('退出登录');
    await this.tap('确定');
  }

  /** Types with an input method into the focused field and picks a word. Returns the field's text before the pick. */
  async compose(spelling: string, word: string) {
    const devTools = await this.context.newCDPSession(this.page);
    for (let end = 1; end <= spelling.length; end++) {
      const text = spelling.slice(0, end);
      await devTools.send('Input.imeSetComposition', { text, selectionStart: end, selectionEnd: end });
    }
    const unfinished = await this.page.locator(':focus').inputValue();
    await devTools.send('Input.insertText', { text: word });
    return unfinished;
  }

  /** Moves a finger up or down the screen. */
  async drag(from: number, to: number) {
    const devTools = await this.context.newCDPSession(this.page);
    const touch = (type: 'touchStart' | 'touchMove', y: number) =>
      devTools.send('Input.dispatchTouchEvent', { type, touchPoints: [{ x: 180, y }] });
    await touch('touchStart', from);
    for (let step = 1; step <= 15; step++) {
      await touch('touchMove', from + ((to - from) * step) / 15);
      await this.page.waitForTimeout(16);
    }
    await devTools.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  }

  async goOffline(offline = true) {
    if (offline) this.expectError(/ERR_INTERNET_DISCONNECTED/);
    await this.context.setOffline(offline);
  }

  /** Sets a switch of the sandbox by its name; see `sandbox/switches.ts`. */
  sandbox(name: string, body: object = {}) {
    return callSandbox(this.url, name, body);
  }

  /** Makes requests to a path slow, or makes them fail. */
  spoil(fault: Fault) {
    return this.sandbox('switch', fault);
  }

  /** The requests since the start of the journey whose URL contains `part`. */
  async requests(part = ''): Promise<LoggedRequest[]> {
    const reply = await fetch(`${this.url}/_test/requests`);
    return ((await reply.json()) as LoggedRequest[]).filter(it => it.url.includes(part));
  }

  /** Accepts console errors that match. Any other one fails the journey. */
  expectError(pattern: RegExp) {
    this.expected.push(pattern);
  }

  private note(error: string) {
    if (!this.expected.some(it => it.test(error))) this.errors.push(error);
  }
}

/** Waits three frames, in the page. By then the browser has delivered all pending scroll events. */
async function framesPass() {
  for (let frame = 0; frame < 3; frame++) await new Promise(requestAnimationFrame);
}

/** Two taps within these milliseconds and pixels count as a double tap in the app. */
const DOUBLE_TAP = { time: 350, slop: 30 };

let isPaced = false;

/**
 * Makes Playwright's taps wait in two cases, in all journeys. After scrolling to the element, a tap waits for the
 * scroll events, which would cancel the press. Shortly after another tap at the same height, it waits because the app
 * would see a double tap. Only the height counts, since pages slide in from the side.
 */
function tapLikeAPerson(page: Page) {
  if (isPaced) return;
  isPaced = true;
  const locator = Object.getPrototypeOf(page.locator('*')) as Pick<Locator, 'tap' | 'click'>;
  let last = { page, y: 0, time: 0 };
  for (const name of ['tap', 'click'] as const) {
    const act = locator[name];
    locator[name] = async function (this: Locator, options) {
      const limit = { timeout: options?.timeout };
      const before = await this.boundingBox(limit);
      // An error does not matter: if the element was re-rendered meanwhile, the tap below finds it again.
      if (!options?.force) await this.scrollIntoViewIfNeeded(limit).catch(() => {});
      const { y = 0, height = 0 } = (await this.boundingBox(limit)) ?? {};
      if (y !== before?.y) await this.page().evaluate(framesPass);
      const middle = y + height / 2;
      const rest = last.time + DOUBLE_TAP.time - Date.now();
      if (rest > 0 && last.page === this.page() && Math.abs(middle - last.y) < DOUBLE_TAP.slop)
        await sleep(rest);
      await act.call(this, options);
      last = { page: this.page(), y: middle, time: Date.now() };
    };
  }
}

export async function callSandbox(url: string, name: string, body: object = {}) {
  const reply = await fetch(`${url}/_test/${name}`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(body),
  });
  if (!reply.ok) throw new Error(`The sandbox refuses "${name}": ${await reply.text()}`);
  return (await reply.json()) as Record<string, string>;
}
