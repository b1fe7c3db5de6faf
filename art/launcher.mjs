// node art/launcher.mjs: makes Android's adaptive icon and the launch screen's picture from the app's icon.
import { mkdirSync } from 'node:fs';
import { join } from 'node:path';

import sharp from 'sharp';

const ICON = join(import.meta.dirname, '../public/icon.png');
const FOLDER = join(import.meta.dirname, 'launcher');
const SIZE = 1024;
/** Launchers crop an adaptive icon to their own shape; only its middle is safe. */
const MARGIN = 170;
const CLEAR = { r: 0, g: 0, b: 0, alpha: 0 };

mkdirSync(FOLDER, { recursive: true });

// The house is white and its background has little red, so the red channel serves as the house's mask.
const inner = SIZE - 2 * MARGIN;
const outline = await sharp(await sharp(ICON).resize(inner).extractChannel('red').toBuffer())
  .linear(255 / 202, -67)
  .extractChannel(0)
  .toBuffer();
const house = await sharp({ create: { width: inner, height: inner, channels: 3, background: '#FFFFFF' } })
  .joinChannel(outline)
  .png()
  .toBuffer();
await sharp(house)
  .extend({ top: MARGIN, bottom: MARGIN, left: MARGIN, right: MARGIN, background: CLEAR })
  .toFile(join(FOLDER, 'foreground.png'));

const corners = `<svg width="${SIZE}" height="${SIZE}"><rect width="${SIZE}" height="${SIZE}" rx="${SIZE / 4}"/></svg>`;
await sharp(ICON)
  .ensureAlpha()
  .composite([{ input: Buffer.from(corners), blend: 'dest-in' }])
  .toFile(join(FOLDER, 'launch.png'));
