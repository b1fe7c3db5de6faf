import { strFromU8, unzlibSync } from 'fflate';

import { protoFields } from './proto_fields';

/** The numbers a, b, c, d, tx and ty of a 2D transformation matrix. */
export type Matrix = readonly number[];

export interface SvgaShape {
  /** An SVG path, the x, y, width, height and corner of a rectangle, or the x, y and radii of an ellipse. */
  outline: { path: string } | { rect: readonly number[] } | { ellipse: readonly number[] };
  fill: string;
  stroke: string;
  strokeWidth: number;
  lineCap: 'butt' | 'round' | 'square';
  lineJoin: 'miter' | 'round' | 'bevel';
  miterLimit: number;
  /** Dash, gap, offset. */
  lineDash: readonly number[];
  matrix: Matrix;
}

/** What a sprite looks like. Frames that only move it share one drawing. */
export interface SvgaDrawing {
  width: number;
  height: number;
  clipPath: string;
  shapes: readonly SvgaShape[];
}

export interface SvgaFrame {
  alpha: number;
  matrix: Matrix;
  drawing: SvgaDrawing;
}

export interface SvgaSprite {
  /** The data URL of its bitmap; undefined for vector sprites. */
  image: string | undefined;
  frames: readonly SvgaFrame[];
}

export interface SvgaMovie {
  width: number;
  height: number;
  /** Frames a second. */
  fps: number;
  frameCount: number;
  sprites: readonly SvgaSprite[];
}

const IDENTITY: Matrix = [1, 0, 0, 1, 0, 0];
const LINE_CAPS = ['butt', 'round', 'square'] as const;
const LINE_JOINS = ['miter', 'round', 'bevel'] as const;
const KEEP = 3;

/** Decodes an SVGA 2 file, which is a zlib-compressed protobuf message. Throws for any other file. */
export function decodeSvga(file: Uint8Array): SvgaMovie {
  const movie = { width: 0, height: 0, fps: 0, frameCount: 0 };
  const images = new Map<string, string>();
  const sprites: Uint8Array[] = [];
  for (const { no, bytes } of protoFields(unzlibSync(file))) {
    if (no === 2)
      [movie.width = 0, movie.height = 0, movie.fps = 0, movie.frameCount = 0] = readNumbers(bytes, 4);
    else if (no === 3) readImage(bytes, images);
    else if (no === 4) sprites.push(bytes);
  }
  if (!(movie.width > 0 && movie.height > 0 && movie.fps > 0 && movie.frameCount > 0))
    throw new TypeError('This is not an SVGA 2 file: it has no size, frame rate or frame count');
  // Read last, since a file may contain its images after the sprites that use them.
  return { ...movie, sprites: sprites.map(it => readSprite(it, images)) };
}

/** A message that consists of numbers only, with the fields 1 to `count`. */
function readNumbers(message: Uint8Array, count: number): number[] {
  const numbers = new Array<number>(count).fill(0);
  for (const { no, number } of protoFields(message)) if (no <= count) numbers[no - 1] = number;
  return numbers;
}

function readImage(entry: Uint8Array, images: Map<string, string>) {
  let key = '';
  let image = '';
  for (const { no, bytes } of protoFields(entry)) {
    if (no === 1) key = strFromU8(bytes);
    else image = `data:image/png;base64,${btoa(strFromU8(bytes, true))}`;
  }
  images.set(key, image);
}

function readSprite(message: Uint8Array, images: Map<string, string>): SvgaSprite {
  let imageKey = '';
  const frames: SvgaFrame[] = [];
  for (const { no, bytes } of protoFields(message)) {
    if (no === 1) imageKey = strFromU8(bytes);
    else if (no === 2) frames.push(readFrame(bytes, frames.at(-1)?.drawing));
  }
  return { image: images.get(imageKey), frames };
}

function readFrame(message: Uint8Array, previous?: SvgaDrawing): SvgaFrame {
  const frame = { alpha: 0, matrix: IDENTITY };
  const drawing: SvgaDrawing & { shapes: SvgaShape[] } = { width: 0, height: 0, clipPath: '', shapes: [] };
  let keepsShapes = false;
  for (const { no, number, bytes } of protoFields(message)) {
    if (no === 1) frame.alpha = number;
    else if (no === 2) [, , drawing.width = 0, drawing.height = 0] = readNumbers(bytes, 4);
    else if (no === 3) frame.matrix = readNumbers(bytes, 6);
    else if (no === 4) drawing.clipPath = strFromU8(bytes);
    else if (no === 5) {
      const shape = readShape(bytes);
      if (shape) drawing.shapes.push(shape);
      else keepsShapes = true;
    }
  }
  const shapes = keepsShapes && previous ? previous.shapes : drawing.shapes;
  const isSame =
    previous &&
    (shapes === previous.shapes || shapes.length + previous.shapes.length === 0) &&
    drawing.clipPath === previous.clipPath &&
    drawing.width === previous.width &&
    drawing.height === previous.height;
  return { ...frame, drawing: isSame ? previous : { ...drawing, shapes } };
}

/** Null for a shape of the type `KEEP`, which means that the frame has the shapes of the previous one. */
function readShape(message: Uint8Array): SvgaShape | null {
  let type = 0;
  let outline: SvgaShape['outline'] = { path: '' };
  let matrix = IDENTITY;
  const style = { fill: 'none', stroke: 'none', strokeWidth: 0, miterLimit: 0 };
  let lineCap: SvgaShape['lineCap'] = 'butt';
  let lineJoin: SvgaShape['lineJoin'] = 'miter';
  const lineDash = [0, 0, 0];

  const readStyle = (bytes: Uint8Array) => {
    for (const { no, number, bytes: color } of protoFields(bytes)) {
      if (no === 1) style.fill = readColor(color);
      else if (no === 2) style.stroke = readColor(color);
      else if (no === 3) style.strokeWidth = number;
      else if (no === 4) lineCap = LINE_CAPS[number] ?? 'butt';
      else if (no === 5) lineJoin = LINE_JOINS[number] ?? 'miter';
      else if (no === 6) style.miterLimit = number;
      else if (no <= 9) lineDash[no - 7] = number;
    }
  };

  for (const { no, number, bytes } of protoFields(message)) {
    if (no === 1) type = number;
    else if (no === 2) for (const it of protoFields(bytes)) outline = { path: strFromU8(it.bytes) };
    else if (no === 3) outline = { rect: readNumbers(bytes, 5) };
    else if (no === 4) outline = { ellipse: readNumbers(bytes, 4) };
    else if (no === 10) readStyle(bytes);
    else if (no === 11) matrix = readNumbers(bytes, 6);
  }
  return type === KEEP ? null : { outline, ...style, lineCap, lineJoin, lineDash, matrix };
}

function readColor(message: Uint8Array): string {
  const [red = 0, green = 0, blue = 0, alpha = 0] = readNumbers(message, 4);
  return `rgba(${[red, green, blue].map(it => Math.round(it * 255)).join(',')},${alpha})`;
}
