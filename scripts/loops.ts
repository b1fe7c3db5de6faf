// node --import tsx scripts/loops.ts: converts the SVGA animations to animated WebP files, which phones play natively.
import { readFileSync } from 'node:fs';
import { mkdir } from 'node:fs/promises';
import { basename, join } from 'node:path';

import sharp from 'sharp';

import {
  decodeSvga,
  type SvgaMovie,
  type SvgaShape,
  type SvgaSprite,
} from '../src/vesk_base/utils/svga/svga_movie';
import { root } from './setup.mjs';

const FILES = [
  'assets/images/home/ic_home_liveing.svga',
  'assets/images/home/live_list_like.svga',
  'src/vesk_base/assets/refresh/refresh_header_primary.svga',
  'src/vesk_base/assets/refresh/refresh_header_white.svga',
  'src/vesk_base/assets/video/video_loading.svga',
  'src/vesk_im/assets/im/ic_rtc_call_dynamic.svga',
  'src/vesk_im/assets/live/ic_public_connect.svga',
  'src/vesk_im/assets/live/live_loading_animation.svga',
];
/** Pixels per unit of an animation. */
const SCALE = 2;
/** Takes every other frame: the animations have sixty per second. */
const EVERY = 2;

const matrixOf = (values: readonly number[]) => `transform="matrix(${values.join(' ')})"`;

function draw({
  outline,
  matrix,
  fill,
  stroke,
  strokeWidth,
  lineCap,
  lineJoin,
  miterLimit,
  lineDash,
}: SvgaShape) {
  const [dash = 0, gap = 0, offset = 0] = lineDash;
  const dashes = dash + gap > 0 ? `stroke-dasharray="${dash} ${gap}" stroke-dashoffset="${offset}"` : '';
  const look = `${matrixOf(matrix)} fill="${fill}" stroke="${stroke}" stroke-width="${strokeWidth}" ${dashes}
    stroke-linecap="${lineCap}" stroke-linejoin="${lineJoin}" ${miterLimit > 0 ? `stroke-miterlimit="${miterLimit}"` : ''}`;
  if ('path' in outline) return `<path d="${outline.path}" ${look}/>`;
  if ('rect' in outline) {
    const [x, y, width, height, corner] = outline.rect;
    return `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${corner}" ${look}/>`;
  }
  const [x, y, across, down] = outline.ellipse;
  return `<ellipse cx="${x}" cy="${y}" rx="${across}" ry="${down}" ${look}/>`;
}

function place({ image, frames }: SvgaSprite, frame: number, index: number) {
  const it = frames[frame];
  if (!it || it.alpha === 0) return '';
  const { clipPath, width, height, shapes } = it.drawing;
  const clip = clipPath ? `<clipPath id="clip${index}"><path d="${clipPath}"/></clipPath>` : '';
  const picture = image
    ? `<image href="${image}" width="${width}" height="${height}" preserveAspectRatio="none"/>`
    : '';
  return `<g ${matrixOf(it.matrix)} opacity="${it.alpha}">${clip}
    <g ${clipPath ? `clip-path="url(#clip${index})"` : ''}>${picture}${shapes.map(draw).join('')}</g></g>`;
}

function pictureOf(movie: SvgaMovie, frame: number) {
  const sprites = movie.sprites.map((it, index) => place(it, frame, index)).join('');
  const size = `width="${movie.width * SCALE}" height="${movie.height * SCALE}"`;
  return sharp(
    Buffer.from(
      `<svg xmlns="http://www.w3.org/2000/svg" ${size} viewBox="0 0 ${movie.width} ${movie.height}">${sprites}</svg>`,
    ),
  )
    .png()
    .toBuffer();
}

async function drawAll() {
  const folder = join(root, 'src/vesk_base/res/loops');
  await mkdir(folder, { recursive: true });
  for (const file of FILES) {
    const movie = decodeSvga(readFileSync(join(root, file)));
    const shown = Array.from({ length: Math.ceil(movie.frameCount / EVERY) }, (_, index) => index * EVERY);
    const pictures = await Promise.all(shown.map(frame => pictureOf(movie, frame)));
    const delay = Math.round((1000 * EVERY) / movie.fps);
    const { size } = await sharp(pictures, { join: { animated: true } })
      .webp({ loop: 0, delay: shown.map(() => delay), quality: 80, effort: 4 })
      .toFile(join(folder, `${basename(file, '.svga')}.webp`));
    console.log(file, shown.length, 'frames', size, 'bytes');
  }
}

void drawAll();
