/*
 * Turns drawings (objects with a width, a height and an SVG body) into image files and contact
 * sheets. Loading the module already has effects: it writes a font configuration, points
 * FONTCONFIG_FILE to it and only then loads sharp. After that, `toSvg` makes the markup that sharp
 * renders, both for single files and for sheets.
 */
import { Buffer } from 'node:buffer';
import { writeFileSync } from 'node:fs';
import { mkdir, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { basename, dirname, extname, join } from 'node:path';

import { box, GREY, group, picture, text } from './draw.mjs';
import { ROOT } from '../../scripts/asset_packages.mjs';

/** The highest pixel ratio of phones. */
const SCALE = 3;

// Makes text look alike on every machine: Latin letters use the packaged font, Chinese ones a font of the system.
const fonts = join(tmpdir(), 'terravo-art-fonts.conf');
writeFileSync(
  fonts,
  `<fontconfig><dir>${join(ROOT, 'art/node_modules/@expo-google-fonts/barlow')}</dir><dir>/usr/share/fonts</dir>
  <cachedir>${tmpdir()}</cachedir></fontconfig>`,
);
process.env.FONTCONFIG_FILE = fonts;
/**
 * A static import would run before the lines above, whatever its place; this one lets the text
 * renderer find the variable when it starts.
 */
const { default: sharp } = await import('sharp');

const toSvg = ({ width, height, body }, scale = SCALE) =>
  Buffer.from(`<svg xmlns="http://www.w3.org/2000/svg" width="${Math.round(width * scale)}" height="${Math.round(height * scale)}"
    viewBox="0 0 ${width} ${height}" font-family="Barlow, Noto Sans CJK SC" font-weight="600">${body}</svg>`);

const ENCODERS = {
  '.png': drawing => sharp(toSvg(drawing)).png({ compressionLevel: 9, adaptiveFiltering: true }),
  '.webp': drawing => sharp(toSvg(drawing)).webp({ lossless: true, effort: 6 }),
  '.gif': async ({ frames, delay }) => {
    // Stills become the pages of one image. Twelve frames with a delay of 80 ms play for 0.96 s,
    // and `loop: 0` repeats them endlessly.
    const stills = await Promise.all(frames.map(it => sharp(toSvg(it)).png().toBuffer()));
    return sharp(stills, { join: { animated: true } }).gif({
      delay: frames.map(() => delay),
      loop: 0,
      effort: 10,
    });
  },
};

/** Writes a drawing in the format of the file's extension. */
export async function writePicture(file, drawing) {
  // An extension without an encoder throws here, before a folder is made.
  const image = await ENCODERS[extname(file)](drawing);
  await mkdir(dirname(file), { recursive: true });
  await writeFile(file, await image.toBuffer());
}

const GROUNDS = { white: '#FFFFFF', dark: '#1B2529', grey: '#F5F6F6' };

const SHEET_WIDTH = 1200;
const GAP = 12;

/** Writes contact sheets with all drawings and their names, one for each background colour. */
export async function writeSheets(folder, name, drawings) {
  // The position of the next cell and the height of the current row; the last `map` below changes
  // them, so it must run after the sort.
  let x = GAP;
  let y = GAP;
  let tall = 0;
  const cells = drawings
    .map(([file, drawing]) => ({ label: basename(file), drawing: drawing.frames?.[4] ?? drawing }))
    .sort((a, b) => a.drawing.height - b.drawing.height)
    .map(({ label, drawing }) => {
      const width = Math.max(drawing.width, label.length * 3.6);
      // The right side is computed from the old `y` and `tall`. At x = 1110, a cell 80 wide would
      // end at 1202 with its gap, so it starts a new row.
      if (x + width + GAP > SHEET_WIDTH) [x, y, tall] = [GAP, y + tall + 2 * GAP, 0];
      const cell = group(
        `translate(${x} ${y})`,
        `<svg width="${drawing.width}" height="${drawing.height}">${drawing.body}</svg>`,
        text(0, drawing.height + 9, 7, GREY, label, { textAnchor: 'start' }),
      );
      x += width + GAP;
      tall = Math.max(tall, drawing.height);
      return cell;
    });
  const height = Math.ceil(y + tall + 2 * GAP);
  await mkdir(folder, { recursive: true });
  for (const [ground, colour] of Object.entries(GROUNDS)) {
    const sheet = picture(SHEET_WIDTH, height, box(0, 0, SHEET_WIDTH, height, 0, colour), cells);
    await sharp(toSvg(sheet, 2))
      .png()
      .toFile(join(folder, `${name}-${ground}.png`));
  }
}
