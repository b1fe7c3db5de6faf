// Opens each route with its example argument: once each with normal, failing and "hollow" replies, whose fields are
// null, and ten times to find leaks.
import assert from 'node:assert/strict';
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

import type { AppTools } from '@/vesk/app/dev_address.web';

import type { Fault } from '../sandbox/observer';
import { root } from '../scripts/setup.mjs';
import { tab } from './finders';
import { journey } from './harness';
import { countLeftovers } from './leftovers';
import type { Phone } from './phone';

declare const appTools: AppTools;
type Kept = { example: unknown };

/** Read from the source files, since tests get their names before the app runs. One test compares it with the app. */
export const ROUTES = readdirSync(join(root, 'src'), { recursive: true, encoding: 'utf8' })
  .filter(it => it.endsWith('routes.tsx'))
  .flatMap(it =>
    [...readFileSync(join(root, 'src', it), 'utf8').matchAll(/^ +'?([\w/]+)'?: (?:Plain|\{)/gm)].map(
      row => row[1]!,
    ),
  )
  .filter(it => it.includes('/') || it.endsWith('Page'))
  .sort();

/** The usual error reply of server frameworks. */
const ERROR = { timestamp: '2026-01-05T01:00:00.000+00:00', status: 500, error: 'Internal Server Error' };

const REPLIES: Record<string, Omit<Fault, 'path'>> = {
  good: {},
  failing: { status: 500, body: JSON.stringify(ERROR) },
  hollow: { hollow: true },
  'wholly hollow': { hollow: 'wholly' },
};
/** The platform's endpoints, and those of the cameras' cloud. */
const SERVERS = ['/app/*', '/api/*', '/camera/*'];
/** `PICTURES=375x667` saves a screenshot of each page in this size to `shots/routes`. */
const [width, height] = process.env.PICTURES?.split('x').map(Number) ?? [];
const BROKEN = /\b(null|undefined|NaN)\b|页面丢失|Server Error/;

export async function start(phone: Phone) {
  // Without live rooms the first tab plays no preview, so all players belong to the page under test.
  await phone.spoil({ path: '*/publicRoom/recommedRoomMedia', hollow: true, times: 1 });
  await phone.open();
  await phone.page.waitForFunction('globalThis.appTools');
  await phone.page.getByText('猜你想找').waitFor();
}

const openRoutes = ({ page }: Phone) =>
  page.evaluate(() => appTools.stack.routes.map(it => it.settings.name));

/** Creates the route's example argument. Call this while the servers still reply normally. */
const prepare = ({ page }: Phone, name: string) =>
  page.evaluate(
    async it => void Object.assign(globalThis, { example: await appTools.VeskRouter.exampleOf(it) }),
    name,
  );

const push = ({ page }: Phone, name: string) =>
  page.evaluate(it => {
    void appTools.NavigatorUtils.pushByName(it, {
      params: (globalThis as unknown as Kept).example,
      transition: 'none',
    });
  }, name);

/** The content of the top route, and of the toasts and overlays above it. All other routes are inert. */
const look = ({ page }: Phone) =>
  page.evaluate(() => {
    const top = Array.from(document.querySelectorAll<HTMLElement>('[data-testid=route]')).find(
      it => !it.inert,
    );
    const above = Array.from(document.querySelectorAll<HTMLElement>('[data-testid=overlay]'));
    const [pictures, spinners] = [
      Array.from(top?.querySelectorAll('img, svg, video, iframe') ?? []),
      [top, ...above].flatMap(it =>
        Array.from(it?.querySelectorAll('[role=progressbar], [data-testid=spinner]') ?? []),
      ),
    ].map(all => all.filter(it => it.checkVisibility({ visibilityProperty: true })));
    const nameless = Array.from(top?.querySelectorAll('button, [role=button], img:not([alt])') ?? []).filter(
      it => !it.closest('[aria-hidden=true]') && !it.textContent.trim() && !it.ariaLabel,
    );
    return {
      nameless: nameless.map(it => it.outerHTML.slice(0, 300)),
      text: top?.innerText ?? '',
      textAbove: above.map(it => it.innerText).join('\n'),
      hasPicture: pictures!.length > 0,
      isLoading: spinners!.length > 0,
    };
  });

/** Returns a function that waits until all requests are done and their data has been rendered. */
function watchRequests({ page }: Phone) {
  const running = new Set<unknown>();
  page.on('request', it => it.resourceType() === 'xhr' && running.add(it));
  page.on('requestfinished', it => running.delete(it));
  page.on('requestfailed', it => running.delete(it));
  return async () => {
    for (let quiet = 0; quiet < 2; quiet = running.size ? 0 : quiet + 1)
      await page.evaluate(() => new Promise(resolve => requestAnimationFrame(() => setTimeout(resolve, 30))));
  };
}

/** Goes back as by the system's back button. Calls and live rooms refuse that and are closed by their own buttons. */
async function leave(phone: Phone) {
  const top = phone.page.locator('[data-testid=route]:not([inert])');
  const buttons = [/^确定$/, /^(拒绝|挂断|取消|退出直播间|退出视频服务)$/].map(name =>
    top.getByRole('button', { name }),
  );
  let isRefused = false;
  await phone.until(async () => {
    const before = await openRoutes(phone);
    if (before.length === 1) return true;
    for (const button of isRefused ? buttons : []) {
      if (await button.evaluateAll(all => (all[0] as HTMLElement | undefined)?.click() ?? all.length))
        return false;
    }
    // The page may have closed by itself just now, and going back from the root page would exit the app.
    await phone.page.evaluate(async () => {
      if (appTools.stack.routes.length > 1) await appTools.NavigatorUtils.maybePop();
    });
    const after = await openRoutes(phone);
    isRefused = after.length >= before.length;
    return after.length === 1;
  }, 'only the root page to be open');
}

/** Closes the floating window in which a live room continues after its page has closed. */
const closeLiveWindow = ({ page }: Phone) => page.getByRole('button', { name: '关闭直播小窗' }).tap();

const answerWith = (phone: Phone, replies: string) =>
  Promise.all(SERVERS.map(path => phone.spoil({ path, ...REPLIES[replies] })));

/** Waits until the top route has loaded, and checks that it shows no broken texts and no unlabelled buttons. */
async function inspect(phone: Phone, name: string, replies: string, settle: () => Promise<void>) {
  await settle();
  await phone.until(async () => {
    const { text, hasPicture, isLoading } = await look(phone);
    return !isLoading && (text.trim() || hasPicture);
  }, `a text or picture on the page with ${replies} replies`);
  await settle();
  const { text, textAbove, nameless } = await look(phone);
  // The sandbox's web pages show their URL's parameters, so these are checked too.
  const frames = phone.page.mainFrame().childFrames();
  const inFrames = await Promise.all(
    frames.map(it => it.evaluate('document.body.innerText').catch(() => '')),
  );
  const all = [text, textAbove, ...inFrames].join('\n');
  assert.doesNotMatch(all, BROKEN, `with ${replies} replies: ${all}`);
  // With hollow replies the rows have no names, so their buttons have no labels.
  if (!REPLIES[replies]!.hollow)
    assert.deepEqual(
      nameless,
      [],
      `buttons without a text or a label, or pictures without an alt, with ${replies} replies`,
    );
  if (process.env.PICTURES)
    await phone.page.screenshot({
      path: join(root, 'shots/routes', `${name.replaceAll('/', '_')} ${replies}.png`),
    });
}

async function visit(phone: Phone, name: string, replies: string, settle: () => Promise<void>) {
  await prepare(phone, name);
  await answerWith(phone, replies);
  await push(phone, name);
  await inspect(phone, name, replies, settle);
  // Otherwise `inspect` has checked the root page. With bad replies this is no error: a page may close itself.
  if (replies === 'good')
    assert.ok((await openRoutes(phone)).includes(name), `${name} did not open, or has closed by itself`);
  await leave(phone);
  await answerWith(phone, 'good');
}

/** Tests the root page. It cannot be opened above itself, so the app starts anew with each kind of reply. */
export function visitRoot() {
  for (const replies of Object.keys(REPLIES)) {
    journey(
      `the tabs of /root show no broken content with ${replies} replies`,
      { user: 'anna', width, height },
      async phone => {
        phone.expectError(/status of 500/);
        const settle = watchRequests(phone);
        await answerWith(phone, replies);
        await phone.open();
        for (const name of ['首页', '消息', '我的']) {
          await tab(phone, name).tap();
          await phone.page.getByRole('tab', { name, selected: true }).waitFor();
          await inspect(phone, `/root/${name}`, replies, settle);
        }
      },
    );
  }
}

/** Tests one of several shares of the routes. Each has a test file of its own, so that they run in parallel. */
export function visitEveryRoute(share: number, shares: number) {
  for (const name of ROUTES.filter((it, index) => it !== '/root' && index % shares === share - 1)) {
    journey(
      `${name} shows no broken content with bad replies, and leaks nothing`,
      { user: 'anna', width, height },
      async phone => {
        // A topic without a picture has "-" as the picture's URL, which the server does not find.
        phone.expectError(/status of 500|status of 404.*\/-\?/);
        const leftovers = await countLeftovers(phone);
        const settle = watchRequests(phone);
        await start(phone);
        await settle();
        const { intervals } = await leftovers.count();
        await leftovers.watchListeners();

        await visit(phone, name, 'good', settle);
        await settle();
        // The first visit may start app-wide services, which go on. Whatever later visits add is a leak.
        const before = { ...(await leftovers.count()), intervals, players: 0, recorders: 0 };
        for (let round = 0; round < 10; round++) {
          await prepare(phone, name);
          await push(phone, name);
          await settle();
          await leave(phone);
        }
        if (name === '/live/rollLivePage') await closeLiveWindow(phone);
        await leftovers.areBackTo(before);

        for (const replies of ['failing', 'hollow', 'wholly hollow'])
          await visit(phone, name, replies, settle);
      },
    );
  }
}
