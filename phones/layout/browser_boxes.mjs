// Lays out pages in a browser. Reads one page per line, as HTML in a JSON string, and writes the boxes of its elements,
// relative to their parents.
import { createInterface } from 'node:readline';

import { chromium } from 'playwright-core';

import { findBrowser } from '../../scripts/setup.mjs';

const browser = await chromium.launch({ executablePath: findBrowser() });
const page = await browser.newPage();
for await (const line of createInterface({ input: process.stdin })) {
  await page.setContent(JSON.parse(line));
  const boxes = await page.evaluate(() =>
    Array.from(document.querySelectorAll('div, p'), it => {
      const [own, around] = [it.getBoundingClientRect(), it.parentElement.getBoundingClientRect()];
      return [own.x - around.x, own.y - around.y, own.width, own.height];
    }),
  );
  process.stdout.write(`${JSON.stringify(boxes)}\n`);
}
await browser.close();
