import {
  defaultHTMLElementModels,
  type DomVisitorCallbacks,
  type Element,
  isDomElement,
  isDomText,
} from '@native-html/render';

import { ImageUtil } from '@/vesk_base/utils/image_util';

import { styleOf, withLineHeight, withRoom, withSize } from './editors_styles';

/** Where there is nothing else, these stand side by side. */
const COLUMN = /^(?=.*\bdisplay\s*:\s*inline-block)(?=.*(?<![\w-])width\s*:\s*\d?\d(\.\d+)?%)/is;

const textOf = ({ children }: Element): string =>
  children.map(it => (isDomText(it) ? it.data : isDomElement(it) ? textOf(it) : '')).join('');

/** A part of a row gives way to the others, as in a browser, unless that would break its only word or number. */
function giveWay(part: Element) {
  const { style = '' } = part.attribs;
  const isWord = /^\s*[!-~]{1,12}\s*$/.test(textOf(part));
  // Nobody can move a row sideways to see the last of more shares than fit.
  const isShare = /(?<![\w-])(width|flex)\s*:[^;]*%/i.test(style);
  part.attribs.style = isShare ? `${style};flex-shrink:1` : `flex-shrink:${isWord ? 0 : 1};${style}`;
}

/**
 * What a page in a browser does by itself. Columns stand side by side there and share the width, and phones have no room
 * for boxes that were made for a wider page.
 */
function withColumns(style: string, { children }: Element) {
  const parts = children.filter(isDomElement);
  const isFlex =
    /\bdisplay\s*:\s*(inline-)?flex\b/i.test(style) && !/\bflex-(direction|flow)\s*:\s*column/i.test(style);
  const isRow = isFlex || (parts.length > 1 && parts.every(it => COLUMN.test(it.attribs.style ?? '')));
  if (isRow) parts.forEach(giveWay);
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

/** One that can be seen. */
const COLOUR = /#[\da-f]{3,8}\b|(rgb|hsl)a?\((?!([^,)]*,){3}\s*0\s*\))[^)]*\)/i;
const WHITE = /(?<![\w-])color\s*:\s*(#([ef]{3}|([ef][\da-f]){3})\b|white|rgba?\((\s*2[2-5]\d\s*,?){3})/i;

const hasWhiteText = ({ attribs, children }: Element): boolean =>
  WHITE.test(attribs.style ?? '') ||
  children.some(it => isDomElement(it) && !/\bbackground/i.test(it.attribs.style ?? '') && hasWhiteText(it));

/**
 * Here are neither pictures nor shades behind a text, and white letters cannot be read without. Nor can letters through which
 * a shade would be seen.
 */
function withGround(element: Element) {
  const { style = '' } = element.attribs;
  const ground = /\bbackground[^;]*\b(url|gradient)\(.*?(?=;|$)/i.exec(style)?.[0];
  if (!ground) return style;
  const [colour = 'grey'] = COLOUR.exec(ground.replace(/url\([^)]*\)/gi, '')) ?? [];
  if (/background-clip\s*:\s*text/i.test(style)) return `${style};color:${colour}`;
  return hasWhiteText(element) ? `${style};background-color:${colour}` : style;
}

const holds = (element: Element): boolean =>
  element.name === 'img' ||
  element.children.some(it => (isDomText(it) ? it.data.trim() : isDomElement(it) && holds(it)));

/** What has a picture for its ground and nothing on it is that picture, unless it is itself the ground of others. */
function asPicture(element: Element) {
  const { attribs, name } = element;
  const { style = '' } = attribs;
  const address = /\bbackground[^;]*\burl\(\s*['"]?((https?:)?\/\/[^'")]+)/i.exec(style)?.[1];
  if (!address || !/^(svg|section|div|p)$/.test(name) || /\babsolute\b/i.test(style)) return;
  if (name !== 'svg' && holds(element)) return;
  element.name = 'img';
  element.children = [];
  attribs.src = address;
}

/** The package sets the mark of a list's item beside the gap above a paragraph, and makes items as wide as their text. */
function withMark(style: string, { children }: Element) {
  const first = children.find(it => isDomElement(it) || !isDomText(it) || it.data.trim());
  if (isDomElement(first)) first.attribs.style = `${first.attribs.style};margin-top:0`;
  return style.replace(/(?<![\w-])width\s*:[^;]*/gi, '');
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

/** The package leaves these out with all that is in them. */
const DRAWN_AS: Record<string, string> = {
  label: 'span',
  center: 'div',
  form: 'div',
  fieldset: 'div',
  legend: 'div',
  details: 'div',
  summary: 'div',
  caption: 'div',
};
const NO_TEXT = /^(html|script|style|template|noscript|custom_tag)$/;

/** What no browser knows either, it shows as a part of the line. */
const drawnAs = (name: string) =>
  DRAWN_AS[name] ?? (Object.hasOwn(defaultHTMLElementModels, name) || NO_TEXT.test(name) ? name : 'span');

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
    // A text that was cut off within a tag ends with the document itself.
    if (!element.attribs) return;
    asPicture(element);
    const { name, attribs } = element;
    endLines(element);
    attribs.style = withColumns(withLineHeight(name, withSize(styleOf(name, attribs))), element);
    element.name = drawnAs(name);
    if (name !== 'img') {
      attribs.style = withRoom(withGround(element));
      if (name === 'li') attribs.style = withMark(attribs.style, element);
      return;
    }
    // The package reckons with lengths only: told "100%", it shows a picture in its full size, and so the corner of it.
    attribs.style = attribs.style.replace(
      /\bmax-width\s*:\s*([\d.]+)%/gi,
      (_, share: string) => `max-width:${(column * Number(share)) / 100}px`,
    );
    const { src = '', 'data-src': late } = attribs;
    // Pictures that were copied before they had come stand beside a blank one. Editors leave the scheme to the page around,
    // and here is none.
    const address = (late && /^(data:|$)/.test(src) ? late : src).trim().replace(/^\/\//, 'https://');
    attribs.src = /^https?:[^?]+$/.test(address)
      ? ImageUtil.formatAndKeepRatioScaleByWidth2Webp(address, width, HIGHEST)
      : address;
  },
});
