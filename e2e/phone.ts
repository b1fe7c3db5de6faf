import { setTimeout as sleep } from 'node:timers/promises';

import { type Browser, chromium, type Locator, type Page } from 'playwright-core';

import type { Fault, LoggedRequest } from '../sandbox/observer';
import { findBrowser } from '../scripts/setup.mjs';

/** Milliseconds for which a journey waits for anything. Only a failing one uses them up. */
const PATIENCE = 25_000;

/** The browser with a camera and a microphone of its own, and without a way to the outside. */
export const launchBrowser = () =>
  chromium.launch({
    executablePath: findBrowser(),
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
  /** One of the sandbox's people; left out: a visitor. */
  user?: string;
  /** Starts the chats as the staff's app has them. */
  role?: 'staff';
  /** Nothing is stored yet, not even the consent to the privacy policy. */
  isFirstStart?: boolean;
  /** Further entries of the browser's storage. */
  stored?: Record<string, string>;
  width?: number;
  height?: number;
  /** Only for what the app keeps for a start without a network: it hides requests from Playwright. */
  serviceWorker?: boolean;
}

/** The app in a phone-sized window of its own, as a stranger who has accepted the privacy policy. */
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
    context.setDefaultTimeout(PATIENCE);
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

  /** Starts the app on a page, past the splash and with the example argument that stands beside its route. */
  async open(route = '/root') {
    await this.page.goto('about:blank'); // or a new hash alone would not start the app again
    await this.page.goto(`${this.url}/${this.role ? `?role=${this.role}` : ''}${route && `#${route}`}`);
  }

  /** Starts the app as everybody does, with the splash. */
  launch() {
    return this.open('');
  }

  /** Waits until something holds that no element shows: a request has arrived, a value is stored. */
  async until(holds: () => unknown, what = String(holds)) {
    const end = Date.now() + PATIENCE;
    while (!(await holds())) {
      if (Date.now() > end) throw new Error(`Waited in vain for ${what}`);
      await sleep(50);
    }
  }

  /** Waits until an element, or the last place of a text, has stopped moving: a page, sheet or row has come to rest. */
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

  /** Buttons drop a tap within a second of the last one, and nothing shows when that second is over. */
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

  /** From the Mine tab, through the settings. */
  async logOut() {
    await this.page.getByRole('button', { name: '设置', exact: true }).tap();
    await this.tap('退出登录');
    await this.tap('确定');
  }

  /** Spells with an input method into the focused field and picks a word. Answers what the field showed before the pick. */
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

  /** Makes requests to a path late, refused or cut. */
  spoil(fault: Fault) {
    return this.sandbox('switch', fault);
  }

  /** What the servers were asked since the journey began, with this in the address. */
  async requests(part = ''): Promise<LoggedRequest[]> {
    const reply = await fetch(`${this.url}/_test/requests`);
    return ((await reply.json()) as LoggedRequest[]).filter(it => it.url.includes(part));
  }

  /** An error on the console that belongs to the journey; every other one fails it. */
  expectError(pattern: RegExp) {
    this.expected.push(pattern);
  }

  private note(error: string) {
    if (!this.expected.some(it => it.test(error))) this.errors.push(error);
  }
}

/** Runs in the page: what happens to be on its way in the browser has happened. */
async function framesPass() {
  for (let frame = 0; frame < 3; frame++) await new Promise(requestAnimationFrame);
}

/** Milliseconds and pixels within which the app takes two taps for a double tap. */
const DOUBLE_TAP = { time: 350, slop: 30 };

let isPaced = false;

/**
 * Lets all taps of all journeys wait where somebody would first look at what the last one has done, and where she would
 * first scroll: a list that still tells of its scrolling ends the press. Of the taps only heights are compared, as a
 * page that slides in brings its buttons from the side.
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
      // What is drawn anew meanwhile is found again by the tap itself.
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
