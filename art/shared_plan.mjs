// node art/shared_plan.mjs: puts the delivered floor plan on a 16:9 screen, which the designer shares in a call.
import { join } from 'node:path';

import sharp from 'sharp';

const MEDIA = join(import.meta.dirname, '../sandbox/media');

// `sandbox/seed/houses/shared_plan.ts` has the positions of the rooms in this picture: keep them in line.
await sharp(join(MEDIA, 'deliveries/plan_after.png'))
  .extract({ left: 0, top: 120, width: 1000, height: 760 })
  .extend({ left: 176, right: 176, background: '#FFFFFF' })
  .webp({ quality: 85 })
  .toFile(join(MEDIA, 'live/shared_plan.webp'));
