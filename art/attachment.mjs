// node art/attachment.mjs: turns one room into a bitmap, as an order's attachment. It needs ImageMagick.
import { execFileSync } from 'node:child_process';
import { join } from 'node:path';

const MEDIA = join(import.meta.dirname, '../sandbox/media');

execFileSync('convert', [
  join(MEDIA, 'cases/living_room_nordic_wide.webp'),
  ...['-resize', '480x', '-colors', '255', '-type', 'Palette', '-compress', 'none'],
  `BMP3:${join(MEDIA, 'documents/living_room.BMP')}`,
]);
