/*
 * Draws the pictures of the app and its packages, or makes the other assets, as the command line
 * asks. Each package's table is flattened into pairs of path and drawing, filtered by the wanted
 * part of a path, and passed to the renderer. The tables of names are written last, once the files
 * are in place.
 */
import { join } from 'node:path';

import { writeData } from './drawings/data.mjs';
import { writeNames } from '../scripts/asset_names.mjs';
import { PACKAGES, ROOT } from '../scripts/asset_packages.mjs';
import { APP_PICTURES } from './drawings/pictures_app.mjs';
import {
  BASE_PICTURES,
  EZVIZ_PICTURES,
  IM_PICTURES,
  WEBVIEW_PICTURES,
} from './drawings/pictures_modules.mjs';
import { writePicture, writeSheets } from './drawings/render.mjs';
import { writeAnimations } from './drawings/svga.mjs';

const HELP = `npm run art -- [option] [part of a path]
  (nothing)  draws the pictures and writes the tables of names
  --data     makes the ring tone, the certificates, the regions and the price font
  --sheet    writes contact sheets to shots/art instead, in twice the size the app shows`;

/**
 * The keys must match the names in PACKAGES, because a package without a table makes
 * Object.entries throw. Each table maps folders to files to drawings.
 */
const TABLES = {
  '': APP_PICTURES,
  vesk_base: BASE_PICTURES,
  vesk_im: IM_PICTURES,
  vesk_webview: WEBVIEW_PICTURES,
  ezviz_plugin: EZVIZ_PICTURES,
};

const options = process.argv.slice(2).filter(it => it.startsWith('--'));
/**
 * Without such an argument the empty string remains, which every path includes.
 */
const wanted = process.argv.slice(2).find(it => !it.startsWith('--')) ?? '';

/** The pictures of a package by their paths in the repository. */
const pictures = ({ name, home }) =>
  Object.entries(TABLES[name])
    .flatMap(([folder, files]) =>
      Object.entries(files).map(([file, drawing]) => [join(home, folder, file), drawing]),
    )
    .filter(([file]) => file.includes(wanted));

// If several options are given, help wins over sheets, and sheets over data.
if (options.includes('--help')) {
  console.log(HELP);
} else if (options.includes('--sheet')) {
  for (const it of PACKAGES) {
    const drawings = pictures(it);
    if (drawings.length > 0) await writeSheets(join(ROOT, 'shots/art'), it.name || 'app', drawings);
  }
} else {
  if (options.includes('--data')) {
    await writeData();
  } else {
    for (const it of PACKAGES) {
      await Promise.all(pictures(it).map(([file, drawing]) => writePicture(join(ROOT, file), drawing)));
    }
    // The filter does not apply to the animations.
    await writeAnimations(ROOT);
  }
  await writeNames();
}
