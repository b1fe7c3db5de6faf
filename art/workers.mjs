// node art/workers.mjs: makes the avatars of the sandbox's workers and of the official account from existing pictures.
// Needs ImageMagick.
import { execFileSync } from 'node:child_process';
import { join } from 'node:path';

const ROOT = join(import.meta.dirname, '..');
const avatar = name => join(ROOT, `sandbox/media/avatars/${name}.webp`);

/** For each worker: the avatar to copy, the new background colour, and whether to mirror the copy. */
const WORKERS = [
  ['zhou', '#D6E4FA', false],
  ['manager', '#D3EEE8', true],
  ['zhou', '#E3F0D8', true],
  ['manager', '#E4E1F5', false],
  ['zhou', '#FBE0DA', false],
  ['manager', '#D9ECF7', true],
];

WORKERS.forEach(([source, ground, isMirrored], index) => {
  const repaint = ['-fuzz', '9%', '-fill', ground, '-draw', 'color 0,0 floodfill'];
  const rest = [...(isMirrored ? ['-flop'] : []), '-resize', '144x144>', '-quality', '85'];
  execFileSync('convert', [avatar(source), ...repaint, ...rest, avatar(`worker_${index + 1}`)]);
});
execFileSync('convert', [
  join(ROOT, 'assets/images/mine/trv_icon.webp'),
  '-resize',
  '96x96',
  avatar('official'),
]);
