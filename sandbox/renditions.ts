import { stat } from 'node:fs/promises';

import sharp from 'sharp';

const PICTURE = /\.(jpe?g|png|webp)$/i;

/** Minimum pixels of a scaled picture's shorter side. Some thumbnails would look blurred in the requested size. */
const LEAST = 360;

/** The most pixels that WebP allows for a side. */
const LONGEST = 16383;

/** Cache of the scaled pictures, by file, modification time and size. */
const made = new Map<string, Promise<Buffer | null>>();

/**
 * Scales a picture down as the parameter "x-oss-process" asks, such as "image/resize,w_600/format,webp". Returns null
 * if the original file is to be served, because it is no picture or is small enough.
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
  // No picture, despite its file extension: serve it unchanged.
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
    // The file is damaged after its header: serve it unchanged.
    return null;
  }
}
