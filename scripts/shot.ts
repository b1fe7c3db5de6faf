// npm run shot -- <route> [--user anna] [--role staff] [--size 430x932] [--wait ms] [--full]: writes a screenshot to
// `shots/`.
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { parseArgs } from 'node:util';

import type { Page } from 'playwright-core';

import { startOwnSandbox } from '../e2e/own_sandbox';
import { launchBrowser, Phone } from '../e2e/phone';
import { buildWeb } from './build.mjs';
import { root } from './setup.mjs';

/** Uses the app of `npm start` if it was built from the current sources. Otherwise starts a sandbox of its own. */
async function findApp() {
  if (process.env.WEB_DIR) return startOwnSandbox();
  const url = `http://127.0.0.1:${process.env.PORT ?? 8080}`;
  const [own, served] = await Promise.all([
    buildWeb().then(folder => readFile(join(folder, 'index.html'), 'utf8')),
    fetch(url).then(
      reply => reply.text(),
      () => null,
    ),
  ]);
  return own === served ? { url, stop: async () => {} } : startOwnSandbox();
}

/**
 * Makes the window high enough to show the whole scrolled content. Lengths that depend on the screen's height grow too.
 */
async function showAll(page: Page) {
  const hidden = await page.evaluate(() =>
    Array.from(document.querySelectorAll('*'))
      .filter(it => /auto|scroll/.test(getComputedStyle(it).overflowY))
      .map(it => it.scrollHeight - it.clientHeight),
  );
  const { width, height } = page.viewportSize()!;
  await page.setViewportSize({ width, height: height + Math.max(0, ...hidden) });
  await page.waitForTimeout(500);
}

async function shoot() {
  const { positionals, values } = parseArgs({
    allowPositionals: true,
    options: {
      user: { type: 'string' },
      role: { type: 'string' },
      size: { type: 'string', default: '375x812' },
      wait: { type: 'string', default: '1600' },
      full: { type: 'boolean', default: false },
    },
  });
  const route = positionals[0] ?? '';
  const [width, height] = values.size.split('x').map(Number);
  const path = join(root, 'shots', `${route.replace(/\W+/g, '_').replace(/^_/, '') || 'start'}.png`);

  const [app, browser] = await Promise.all([findApp(), launchBrowser()]);
  try {
    const phone = await Phone.turnOn(browser, app.url, {
      user: values.user,
      role: values.role === 'staff' ? 'staff' : undefined,
      width,
      height,
    });
    await phone.open(route);
    await phone.page.waitForTimeout(Number(values.wait));
    if (values.full) await showAll(phone.page);
    await phone.page.screenshot({ path });
    for (const error of phone.errors) console.error(error);
    console.log(path);
  } finally {
    await browser.close();
    await app.stop();
  }
}

void shoot();
