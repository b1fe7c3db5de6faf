// npm run strip: makes the row of screenshots at the top of the README.
import { join } from 'node:path';

import sharp from 'sharp';

import { startOwnSandbox } from '../e2e/own_sandbox';
import { launchBrowser, Phone } from '../e2e/phone';
import { root } from './setup.mjs';

const ROUTES = [
  '/root',
  '/casePictureDetailsPage',
  '/im/chat',
  '/live/rollLivePage',
  '/buildingSiteDetailPage',
  '/myOrderPage',
];
const [WIDTH, HEIGHT, GAP] = [375, 812, 16];
/** Milliseconds for videos to start and images to fade in. */
const WAIT = 5000;

async function makeStrip() {
  const [sandbox, browser] = await Promise.all([startOwnSandbox(), launchBrowser()]);
  const pictures = [];
  try {
    const phone = await Phone.turnOn(browser, sandbox.url, { user: 'anna', width: WIDTH, height: HEIGHT });
    for (const route of ROUTES) {
      await phone.open(route);
      await phone.page.waitForTimeout(WAIT);
      // The first visit to a live room shows a guide, which closes itself.
      await phone.page.getByText('我知道了').waitFor({ state: 'detached' });
      pictures.push(await phone.page.screenshot());
    }
  } finally {
    await browser.close();
    await sandbox.stop();
  }
  const size = { width: ROUTES.length * (WIDTH + GAP) + GAP, height: HEIGHT + 2 * GAP };
  await sharp({ create: { ...size, channels: 3, background: '#DDE7E7' } })
    .composite(pictures.map((input, index) => ({ input, left: GAP + index * (WIDTH + GAP), top: GAP })))
    .webp({ quality: 85 })
    .toFile(join(root, 'art/strip.webp'));
}

void makeStrip();
