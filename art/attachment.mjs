// node art/attachment.mjs: converts the picture of a room to a BMP file, an order's attachment. Needs ImageMagick.
import { execFileSync } from 'node:child_process';
import { join } from 'node:path';

const MEDIA = join(import.meta.dirname, '../sandbox/media');

execFileSync('convert', [
  join(MEDIA, 'cases/living_room_nordic_wide.webp'),
  ...['-resize', '480x', '-colors', '255', '-type', 'Palette', '-compress', 'none'],
  `BMP3:${join(MEDIA, 'documents/living_room.BMP')}`,
]);
