import { type DomVisitorCallbacks, type Element, isDomElement } from '@native-html/render';

import { ImageUtil } from '@/vesk_base/utils/image_util';

/** As a share of the letters' size. An iPhone takes the heads of Chinese letters away in lines that are lower than the least. */
export const LINE_HEIGHT = 1.7;
const LEAST_LINE_HEIGHT = 1.2;
/** What has larger letters without naming their size. */
const LARGE: Record<string, string> = { h1: '2em', h2: '1.5em', h3: '1.17em', 'xx-large': '24px' };

/** The package knows line heights only as lengths, which larger letters would inherit from the text around them. */
function withLineHeight(tag: string, style: string) {
  const wanted = /font-size:\s*([^;]+?)\s*(;|$)/i.exec(style)?.[1] ?? tag;
  const [, size, unit] = /^([\d.]+)([a-z]+)$/i.exec(LARGE[wanted] ?? wanted) ?? [];
  const [, own, ownUnit] = /line-height:\s*([\d.]+)([a-z%]*)/i.exec(style) ?? [];
  if (!size || (ownUnit && !/^(em|%)$/i.test(ownUnit))) return style;
  const share = own ? Number(own) / (ownUnit === '%' ? 100 : 1) : LINE_HEIGHT;
  return `${style};line-height:${Number(size) * Math.max(share, LEAST_LINE_HEIGHT)}${unit}`;
}

/**
 * Editors close gaps with letters of no size, at which Android's layout throws (TextAttributeProps.kt, letterSpacing), and
 * with lines of no height, in which it shows no text (CustomLineHeightSpan.kt).
 */
const withSize = (style = '') =>
  style
    .replace(/\bfont(-size)?\s*:[^;]*/gi, it => it.replace(/(?<=[:\s])[0.]+[a-z%]*(?=[\s/]|$)/gi, '0.1px'))
    .replace(/\bline-height\s*:\s*[0.]+[a-z%]*\s*(;|$)/gi, '');

/** Where there is nothing else, these stand side by side. */
const COLUMN = /^(?=.*\bdisplay\s*:\s*inline-block)(?=.*(?<![\w-])width\s*:\s*\d?\d(\.\d+)?%)/is;

/**
 * What a page in a browser does by itself. Columns stand side by side there and share the width, and phones have no room
 * for boxes that were made for a wider page.
 */
function withColumns(style: string, { children }: Element) {
  const parts = children.filter(isDomElement).map(it => it.attribs);
  const isFlex =
    /\bdisplay\s*:\s*(inline-)?flex\b/i.test(style) && !/\bflex-(direction|flow)\s*:\s*column/i.test(style);
  const isRow = isFlex || (parts.length > 1 && parts.every(it => COLUMN.test(it.style ?? '')));
  if (isRow) for (const part of parts) part.style = `flex-shrink:1;${part.style}`;
  const isWide = /(?<![\w-])width\s*:\s*[\d.]+px/i.test(style);
  return [
    isRow && 'flex-direction:row',
    isRow && !isFlex && 'flex-wrap:wrap',
    isWide && 'max-width:100%',
    style,
  ]
    .filter(Boolean)
    .join(';');
}

const isBreak = (node: unknown): node is Element => (node as Partial<Element> | null)?.name === 'br';

const HAS_OWN_LINES = /^(img|p|div|section|article|h[1-6]|[uo]l|li|table|t[dh]|blockquote|center|figure)$/;

/**
 * Phones draw a further line after a text that ends with a break, and editors end most paragraphs so. In the place of such a
 * break stands a letter without a width, which keeps an empty line open. Pictures have lines of their own.
 */
function endLines({ name, prev, parent, children }: Element) {
  if (name === 'br' && (prev as Partial<Element> | null)?.name === 'img') parent!.children.pop();
  if (!HAS_OWN_LINES.test(name)) return;
  let last = children.at(-1);
  while (last && isDomElement(last) && last.children.length) last = last.children.at(-1);
  for (const end of [prev, last]) if (isBreak(end)) end.name = 'wbr';
}

/** The package leaves these out with all that is in them. Some editors still colour and enlarge words by `font`. */
const DRAWN_AS: Record<string, string> = {
  font: 'span',
  label: 'span',
  center: 'div',
  form: 'div',
  caption: 'div',
};
const FONT_SIZES = [10, 13, 16, 18, 24, 32, 48];

function styleOf(name: string, { color, size, style = '' }: Record<string, string | undefined>) {
  if (name === 'center') return `text-align:center;${style}`;
  if (name !== 'font') return style;
  const letters = /font-size/i.test(style) ? undefined : FONT_SIZES[Number(size) - 1];
  return `${color ? `color:${color};` : ''}${letters ? `font-size:${letters}px;` : ''}${style}`;
}

/** Pixels. The storage refuses a poster that would be higher, as WebP does not hold it. */
const HIGHEST = 16000;

/**
 * Makes of what designers' editors have written what the package draws as a browser would. `width` is the screen's in pixels,
 * `column` the text's.
 *
 * The pictures are as large as designers have uploaded them, and none leaves the page. Android holds each in memory as a
 * whole, and ends an app that draws one of more than 100 MB. So they come as wide as the screen.
 */
export const asBrowsersDraw = (width: number, column: number): DomVisitorCallbacks => ({
  onElement(element) {
    const { name, attribs } = element;
    // A text that was cut off within a tag ends with the document itself.
    if (!attribs) return;
    endLines(element);
    attribs.style = withColumns(withLineHeight(name, withSize(styleOf(name, attribs))), element);
    if (Object.hasOwn(DRAWN_AS, name)) element.name = DRAWN_AS[name]!;
    if (name !== 'img') return;
    // The package reckons with lengths only: told "100%", it shows a picture in its full size, and so the corner of it.
    attribs.style = attribs.style.replace(
      /\bmax-width\s*:\s*([\d.]+)%/gi,
      (_, share: string) => `max-width:${(column * Number(share)) / 100}px`,
    );
    // Editors leave the scheme to the page around, and here is none.
    const address = (attribs.src ?? '').trim().replace(/^\/\//, 'https://');
    attribs.src = /^https?:[^?]+$/.test(address)
      ? ImageUtil.formatAndKeepRatioScaleByWidth2Webp(address, width, HIGHEST)
      : address;
  },
});
