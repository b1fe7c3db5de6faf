// node art/avatars.mjs: makes the avatars of the sandbox's users from an open emoji set.
import { readFileSync } from 'node:fs';
import { join } from 'node:path';

import sharp from 'sharp';

const ROOT = join(import.meta.dirname, '..');

/** The emoji of each user, and the background colour. */
const PEOPLE = {
  // Anna's avatar is larger than the others: the tab 我的 also shows it enlarged behind its header.
  anna: ['woman-blonde-hair-light', '#94EBDF', { size: 240, figure: 28, middle: 31 }],
  gu: ['woman-office-worker-light', '#D6E4FA'],
  xu: ['woman-tipping-hand-light', '#FBE0DA'],
  ye: ['woman-artist-light', '#D3EEE8'],
  zhou: ['man-construction-worker-light', '#FFE8BD'],
  shen: ['woman-curly-hair-light', '#F8E6CF'],
  chen: ['man-office-worker-light', '#DDE7EA'],
  fang: ['man-beard-light', '#E3F0D8'],
  he: ['man-red-hair-light', '#D9ECF7'],
  song: ['woman-light', '#F6DCE8'],
  liang: ['man-technologist-light', '#E4E1F5'],
  tang: ['woman-red-hair-light', '#FFF0C9'],
};

const paint = (name, svg) =>
  sharp(Buffer.from(svg))
    .webp({ quality: 85 })
    .toFile(join(ROOT, `sandbox/media/avatars/${name}.webp`));

const set = join(ROOT, 'art/node_modules/@iconify-json/fluent-emoji/icons.json');
const { icons, aliases, width = 32 } = JSON.parse(readFileSync(set, 'utf8'));

for (const [name, [drawing, ground, { size = 96, figure = 34, middle = 22 } = {}]] of Object.entries(
  PEOPLE,
)) {
  const { body } = icons[drawing] ?? icons[aliases[drawing].parent];
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" width="${size}" height="${size}"
    viewBox="0 0 40 40"><rect width="40" height="40" fill="${ground}"/>
    <svg x="${20 - figure / 2}" y="${middle - figure / 2}" width="${figure}" height="${figure}" viewBox="0 0 ${width} ${width}">${body}</svg></svg>`;
  await paint(name, svg);
}

// The default avatar of new users. It is as large as Anna's, because their own pages enlarge it too.
await paint(
  'newcomer',
  `<svg xmlns="http://www.w3.org/2000/svg" width="240" height="240" viewBox="0 0 40 40" fill="#E4F8F5">
    <rect width="40" height="40" fill="#A6E6DE"/><circle cx="20" cy="18" r="6.5"/><path d="M7 40c0-17 26-17 26 0Z"/></svg>`,
);
