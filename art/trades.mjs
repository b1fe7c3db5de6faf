// node art/trades.mjs: draws the icons of the sandbox's worker types.
import { join } from 'node:path';

import { AMBER, badge, BLUE, ORANGE, TEAL, VIOLET } from './drawings/draw.mjs';
import { ROOT } from '../scripts/asset_packages.mjs';
import { writePicture } from './drawings/render.mjs';

/**
 * Each key becomes the file name of an icon, and its pair goes to `badge` as glyph and colour.
 */
const TRADES = {
  tiles: ['wall-fill', TEAL],
  pipes: ['lightning-fill', BLUE],
  wood: ['ruler-fill', AMBER],
  paint: ['paint-roller-fill', VIOLET],
  walls: ['hammer-fill', ORANGE],
};

// One picture is finished before the next begins; `tiles` ends up as
// sandbox/media/trades/tiles.webp.
for (const [name, [glyph, colour]] of Object.entries(TRADES)) {
  const file = join(ROOT, `sandbox/media/trades/${name}.webp`);
  await writePicture(file, badge(glyph, colour, 36, { size: 24, radius: 8 }));
}
