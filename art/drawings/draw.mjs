import { readFileSync } from 'node:fs';
import { join } from 'node:path';

import { ROOT } from '../../scripts/asset_packages.mjs';

export const WHITE = '#FFFFFF';
export const INK = '#333333';
export const GREY = '#999999';
export const PALE = '#CCCCCC';
export const TEAL = '#35C4C4';
export const ORANGE = '#FF8E70';
export const AMBER = '#FFB547';
export const RED = '#FF5A4F';
export const GREEN = '#2ECF96';
export const BLUE = '#4C95F1';
export const VIOLET = '#8E89FF';
/** A translucent dark colour for signs on pictures. */
export const SHADE = '#00000066';

/** Gradients: from the top left to the bottom right, or straight down. */
export const blend = (from, to) => ({ from, to, x2: 1, y2: 1 });
export const down = (from, to) => ({ from, to, x2: 0, y2: 1 });
export const BRAND = blend('#53D5CC', '#4FC9C9');

/** A drawing; lengths are units of the 375 wide design. */
export const picture = (width, height, ...parts) => ({ width, height, body: parts.flat(9).join('') });

/** Attributes that fill a shape with a colour (#RRGGBB or #RRGGBBAA) or a gradient. */
function fill(paint) {
  if (typeof paint === 'string') return `fill="${paint}"`;
  return `fill="url(#${blendId(paint)})"`;
}
const blendId = ({ from, to, x2, y2 }) => `b${from}${to}${x2}${y2}`.replace(/#/g, '-');
function blendDefinition(paint) {
  const { from, to, x2, y2 } = paint;
  return `<linearGradient id="${blendId(paint)}" x1="0" y1="0" x2="${x2}" y2="${y2}">
    <stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient>`;
}

const attributes = more =>
  Object.entries(more)
    .map(([name, value]) => `${name.replace(/[A-Z]/g, it => `-${it.toLowerCase()}`)}="${value}"`)
    .join(' ');
const shape = (tag, paint, more) => {
  const definition = typeof paint === 'string' ? '' : `<defs>${blendDefinition(paint)}</defs>`;
  return `${definition}<${tag} ${fill(paint)} ${attributes(more)}/>`;
};

export const box = (x, y, width, height, rx, paint, more) =>
  shape('rect', paint, { x, y, width, height, rx, ...more });
export const circle = (cx, cy, r, paint, more) => shape('circle', paint, { cx, cy, r, ...more });
export const oval = (cx, cy, rx, ry, paint, more) => shape('ellipse', paint, { cx, cy, rx, ry, ...more });
export const path = (d, paint, more) => shape('path', paint, { d, ...more });
export const line = (d, stroke, strokeWidth = 1.5, more) =>
  path(d, 'none', { stroke, strokeWidth, strokeLinecap: 'round', strokeLinejoin: 'round', ...more });
export const group = (transform, ...parts) => `<g transform="${transform}">${parts.flat(9).join('')}</g>`;
let clips = 0;
/** Clips the parts to a shape. */
export function clipped(outline, ...parts) {
  const id = `clip${(clips += 1)}`;
  return `<clipPath id="${id}">${outline}</clipPath><g clip-path="url(#${id})">${parts.flat(9).join('')}</g>`;
}
export const text = (x, y, size, paint, words, more) =>
  `<text x="${x}" y="${y}" font-size="${size}" ${fill(paint)} ${attributes({ textAnchor: 'middle', ...more })}>${words}</text>`;

const sets = new Map();
function set(name) {
  if (!sets.has(name)) {
    const file = join(ROOT, 'art/node_modules/@iconify-json', name, 'icons.json');
    sets.set(name, JSON.parse(readFileSync(file, 'utf8')));
  }
  return sets.get(name);
}

/** A drawing from an open icon set, `size` wide, with its top left corner at `x`, `y`. */
function fromSet(setName, name, x, y, size, colour = INK) {
  const { icons, aliases = {}, width = 16 } = set(setName);
  const icon = icons[name] ?? icons[aliases[name]?.parent];
  if (!icon) throw new Error(`No drawing "${name}" in ${setName}`);
  return group(
    `translate(${x} ${y}) scale(${size / (icon.width ?? width)})`,
    icon.body.replaceAll('currentColor', colour),
  );
}
export const emoji = (name, size) => picture(size, size, fromSet('fluent-emoji', name, 0, 0, size));
export const brand = (name, x, y, size, colour) => fromSet('simple-icons', name, x, y, size, colour);

/** The icon set has four line weights. Large icons use a thin one, so that all lines look equally thick. */
const WEIGHTS = [
  [40, '-thin'],
  [30, '-light'],
  [17, ''],
  [0, '-bold'],
];
export function glyph(name, x, y, size, colour) {
  const weight = /-(fill|bold|light|thin)$/.test(name) ? '' : WEIGHTS.find(([from]) => size >= from)[1];
  return fromSet('ph', name + weight, x, y, size, colour);
}

/** An icon in the middle of a picture, which it fills unless a smaller `size` is given. */
export function icon(
  name,
  colour,
  width,
  { height = width, size = Math.min(width, height), more = '' } = {},
) {
  return picture(width, height, glyph(name, (width - size) / 2, (height - size) / 2, size, colour), more);
}

/** An icon on a circle, or on a rounded square if `radius` is given. */
export function badge(
  name,
  ground,
  width,
  { colour = WHITE, size = width * 0.56, radius = width / 2, ring } = {},
) {
  const inset = (width - size) / 2;
  const edge = ring ? { stroke: ring, strokeWidth: 1 } : {};
  const half = ring ? 0.5 : 0;
  return picture(
    width,
    width,
    box(half, half, width - 2 * half, width - 2 * half, radius - half, ground, edge),
    glyph(name, inset, inset, size, colour),
  );
}

/** An icon in two colours: teal areas with thin dark lines. */
export function toned(name, width, { height = width, size = Math.min(width, height) } = {}) {
  const place = [(width - size) / 2, (height - size) / 2, size];
  const areas = fromSet('ph', `${name}-duotone`, ...place, '#9ADFDF').replace(
    /<path (?![^>]*opacity)[^>]*>/g,
    '',
  );
  return picture(
    width,
    height,
    areas.replaceAll('opacity=".2"', ''),
    fromSet('ph', `${name}-light`, ...place, INK),
  );
}

/** An icon for use on pictures of any colour; a soft shadow keeps it visible. */
export function floating(name, colour, width, { size = width } = {}) {
  const at = (width - size) / 2;
  return picture(
    width,
    width,
    '<filter id="soft"><feGaussianBlur stdDeviation=".9"/></filter>',
    `<g filter="url(#soft)" opacity=".35">${glyph(name, at, at + 0.6, size, '#000000')}</g>`,
    glyph(name, at, at, size, colour),
  );
}

/** An icon with a small badge in its corner that shows an action. */
export function signed(name, sign, colour) {
  const { width, height, body } = icon(name, INK, 24);
  return picture(
    width,
    height,
    body,
    circle(18, 18, 6.5, WHITE),
    circle(18, 18, 5, colour),
    glyph(`${sign}-bold`, 14.5, 14.5, 7, WHITE),
  );
}
