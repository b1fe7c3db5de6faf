/** As a share of the letters' size. An iPhone takes the heads of Chinese letters away in lines that are lower than the least. */
export const LINE_HEIGHT = 1.7;
const LEAST_LINE_HEIGHT = 1.2;
/** What has larger letters without naming their size. */
const LARGE: Record<string, string> = { h1: '2em', h2: '1.5em', h3: '1.17em', 'xx-large': '24px' };

/** The package knows line heights only as lengths, which larger letters would inherit from the text around them. */
export function withLineHeight(tag: string, style: string) {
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
export const withSize = (style = '') =>
  style
    .replace(/\bfont(-size)?\s*:[^;]*/gi, it => it.replace(/(?<=[:\s])[0.]+[a-z%]*(?=[\s/]|$)/gi, '0.1px'))
    .replace(/\bline-height\s*:\s*[0.]+[a-z%]*\s*(;|$)/gi, '');

/**
 * Designers' editors give the rows of a table the height of one line. As in a browser they grow with their text, which would
 * else stand on that of the next. No part is wider than the page or lower than its text, since none can be moved in itself.
 */
export const withRoom = (style: string) =>
  style
    .replace(/(?<![\w-])max-height\s*:[^;]*/gi, '')
    .replace(/(?<![\w-])height(?=\s*:)/gi, 'min-height')
    .replace(/(?<![\w-])((?:max-)?width)\s*:\s*[1-9]\d\d(\.\d+)?%/gi, '$1:100%');

const FONT_SIZES = [10, 13, 16, 18, 24, 32, 48];

/** Some editors still colour, enlarge and move words by attributes. */
export function styleOf(name: string, attributes: Record<string, string | undefined>) {
  const { color, size, align = '', bgcolor, style = '' } = attributes;
  const letters = name === 'font' && !/font-size/i.test(style) && FONT_SIZES[Number(size) - 1];
  const side = name === 'center' ? name : /^(p|div|h\d|t[dhr])$/.test(name) && align.toLowerCase();
  return [
    side && `text-align:${side}`,
    name === 'font' && color && `color:${color}`,
    letters && `font-size:${letters}px`,
    bgcolor && `background-color:${bgcolor}`,
    style,
  ]
    .filter(Boolean)
    .join(';');
}
