import {
  defaultHTMLElementModels,
  type DomVisitorCallbacks,
  type Element,
  isDomElement,
  isDomText,
} from '@native-html/render';

import { ImageUtil } from '@/vesk_base/utils/image_util';

import { styleOf, withLineHeight, withRoom, withSize } from './editors_styles';

/** The style of an inline-block with a width in percent. Siblings that all have such a style form a row. */
const COLUMN = /^(?=.*\bdisplay\s*:\s*inline-block)(?=.*(?<![\w-])width\s*:\s*\d?\d(\.\d+)?%)/is;

const textOf = ({ children }: Element): string =>
  children.map(it => (isDomText(it) ? it.data : isDomElement(it) ? textOf(it) : '')).join('');

/** Lets an item of a row shrink, as browsers do by default, unless that would break its only word or number. */
function giveWay(part: Element) {
  const { style = '' } = part.attribs;
  const isWord = /^\s*[!-~]{1,12}\s*$/.test(textOf(part));
  // Rows do not scroll sideways: items whose percentages exceed 100% in total have to shrink to stay visible.
  const isShare = /(?<![\w-])(width|flex)\s*:[^;]*%/i.test(style);
  part.attribs.style = isShare ? `${style};flex-shrink:1` : `flex-shrink:${isWord ? 0 : 1};${style}`;
}

/**
 * Adds what browsers do by default: inline-block columns form a row and share its width, and boxes that were made for a
 * wider page do not exceed the phone's width.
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

/** A colour that is not fully transparent. */
const COLOUR = /#[\da-f]{3,8}\b|(rgb|hsl)a?\((?!([^,)]*,){3}\s*0\s*\))[^)]*\)/i;
const WHITE = /(?<![\w-])color\s*:\s*(#([ef]{3}|([ef][\da-f]){3})\b|white|rgba?\((\s*2[2-5]\d\s*,?){3})/i;

const hasWhiteText = ({ attribs, children }: Element): boolean =>
  WHITE.test(attribs.style ?? '') ||
  children.some(it => isDomElement(it) && !/\bbackground/i.test(it.attribs.style ?? '') && hasWhiteText(it));

/**
 * `@native-html/render` draws no background images or gradients. White text on one would be invisible, so the element
 * gets a plain background colour. Text whose letters are filled with a gradient gets a plain text colour.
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

/** Turns an element that only has a background image into an `img`, unless it is the backdrop of other elements. */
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

/**
 * Changes the style of a list item. `@native-html/render` puts its marker above the text if the first paragraph has a
 * top margin. It also makes an item as wide as its text, and a `width` in percent of that would squeeze the text.
 */
function withMark(style: string, { children }: Element) {
  const first = children.find(it => isDomElement(it) || !isDomText(it) || it.data.trim());
  if (isDomElement(first)) first.attribs.style = `${first.attribs.style};margin-top:0`;
  return style.replace(/(?<![\w-])width\s*:[^;]*/gi, '');
}

const isBreak = (node: unknown): node is Element => (node as Partial<Element> | null)?.name === 'br';

const HAS_OWN_LINES = /^(img|p|div|section|article|h[1-6]|[uo]l|li|table|t[dh]|blockquote|center|figure)$/;

/**
 * React Native draws an extra empty line after a text that ends with `<br>`, as most paragraphs from editors do. A
 * `wbr` (a character without width) takes its place and keeps an empty paragraph open. Pictures need no `<br>`.
 */
function endLines({ name, prev, parent, children }: Element) {
  if (name === 'br' && (prev as Partial<Element> | null)?.name === 'img') parent!.children.pop();
  if (!HAS_OWN_LINES.test(name)) return;
  let last = children.at(-1);
  while (last && isDomElement(last) && last.children.length) last = last.children.at(-1);
  for (const end of [prev, last]) if (isBreak(end)) end.name = 'wbr';
}

/** `@native-html/render` skips these elements together with their content, so they get a name that it draws. */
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

/** The name under which an element is drawn. Unknown ones become a `span`, since browsers show them inline. */
const drawnAs = (name: string) =>
  DRAWN_AS[name] ?? (Object.hasOwn(defaultHTMLElementModels, name) || NO_TEXT.test(name) ? name : 'span');

/** In pixels. The storage server refuses to convert a picture to a greater height, since WebP allows 16,383 pixels. */
const HIGHEST = 16000;

/**
 * Rewrites HTML from designers' editors so that `@native-html/render` draws it as a browser would. `width` is the
 * screen's in pixels, `column` the text's in points.
 *
 * Pictures are requested at the screen's width: designers upload them in full size, and Android keeps each one in
 * memory uncompressed and kills an app that draws one of more than 100 MB.
 */
export const withBrowserLayout = (width: number, column: number): DomVisitorCallbacks => ({
  onElement(element) {
    // If the HTML ends in the middle of a tag, the parser also passes the document node, which has no attributes.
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
    // `@native-html/render` ignores a `max-width` in percent and would show only a corner of the picture.
    attribs.style = attribs.style.replace(
      /\bmax-width\s*:\s*([\d.]+)%/gi,
      (_, share: string) => `max-width:${(column * Number(share)) / 100}px`,
    );
    const { src = '', 'data-src': late } = attribs;
    // Lazy-loading pages keep the address in `data-src` and a placeholder in `src`. Addresses that begin with "//" take
    // their scheme from the page, and here there is none.
    const address = (late && /^(data:|$)/.test(src) ? late : src).trim().replace(/^\/\//, 'https://');
    attribs.src = /^https?:[^?]+$/.test(address)
      ? ImageUtil.formatAndKeepRatioScaleByWidth2Webp(address, width, HIGHEST)
      : address;
  },
});
