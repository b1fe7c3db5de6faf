import { stat } from 'node:fs/promises';

import sharp from 'sharp';

const PICTURE = /\.(jpe?g|png|webp)$/i;

/**
 * The app asks for some small pictures in fewer pixels than a phone of today shows. So that homes and goods look sharp
 * here, the shorter side keeps at least so many.
 */
const LEAST = 360;

/** WebP holds no longer picture, so the storage refuses to make one. */
const LONGEST = 16383;

/** What has been asked for once, by its file and process. */
const made = new Map<string, Promise<Buffer | null>>();

/**
 * The smaller picture that a process like "image/resize,w_600/format,webp" asks for, as webp. Answers null where the
 * file itself serves: it is no picture, or not larger.
 */
export async function renditionOf(file: string, process: string): Promise<Buffer | null> {
  const [, resize] = /^image\/resize,([^/]+)/.exec(process) ?? [];
  if (!resize || !PICTURE.test(file)) return null;
  const { mtimeMs } = await stat(file);
  const key = `${file} ${mtimeMs} ${resize}`;
  if (!made.has(key)) made.set(key, shrink(file, resize));
  return made.get(key)!;
}

async function shrink(file: string, resize: string): Promise<Buffer | null> {
  const asked = new Map(resize.split(',').map(it => it.split('_') as [string, string]));
  const side = (name: string) => Number(asked.get(name)) || Infinity;
  const picture = sharp(file, { animated: true });
  const found = await picture.metadata().catch(() => null);
  // What only calls itself a picture is served as it is.
  if (!found) return null;
  const [width, height] = [found.autoOrient.width, found.pageHeight ?? found.autoOrient.height];
  const wanted = Math.min(side('p') / 100, side('w') / width, side('h') / height);
  if (Math.min(wanted, 1) * Math.max(width, height) > LONGEST)
    throw Object.assign(new Error('The picture is too long'), { statusCode: 400 });
  const share = Math.max(wanted, LEAST / Math.min(width, height));
  if (!(share < 1)) return null;
  try {
    return await picture
      .autoOrient()
      .resize(Math.max(Math.round(width * share), 1))
      .webp({ quality: 82, effort: 2 })
      .toBuffer();
  } catch {
    // It begins like a picture and has no more of one.
    return null;
  }
}
