/** Line heights, as multiples of the font size. Below the minimum, iOS cuts off the tops of Chinese characters. */
export const LINE_HEIGHT = 1.7;
const LEAST_LINE_HEIGHT = 1.2;
/** Font sizes of headings and keywords whose style names no number. */
const LARGE: Record<string, string> = { h1: '2em', h2: '1.5em', h3: '1.17em', 'xx-large': '24px' };

/**
 * Adds a line height that fits the element's font size. `@native-html/render` only knows absolute line heights, and
 * larger text would inherit one that is too small from its parent.
 */
export function withLineHeight(tag: string, style: string) {
  const wanted = /font-size:\s*([^;]+?)\s*(;|$)/i.exec(style)?.[1] ?? tag;
  const [, size, unit] = /^([\d.]+)([a-z]+)$/i.exec(LARGE[wanted] ?? wanted) ?? [];
  const [, own, ownUnit] = /line-height:\s*([\d.]+)([a-z%]*)/i.exec(style) ?? [];
  if (!size || (ownUnit && !/^(em|%)$/i.test(ownUnit))) return style;
  const share = own ? Number(own) / (ownUnit === '%' ? 100 : 1) : LINE_HEIGHT;
  return `${style};line-height:${Number(size) * Math.max(share, LEAST_LINE_HEIGHT)}${unit}`;
}

/**
 * Replaces font sizes and line heights of 0, with which editors close gaps. On Android, a font size of 0 throws
 * (TextAttributeProps.kt, letterSpacing), and a line height of 0 hides the text (CustomLineHeightSpan.kt).
 */
export const withSize = (style = '') =>
  style
    .replace(/\bfont(-size)?\s*:[^;]*/gi, it => it.replace(/(?<=[:\s])[0.]+[a-z%]*(?=[\s/]|$)/gi, '0.1px'))
    .replace(/\bline-height\s*:\s*[0.]+[a-z%]*\s*(;|$)/gi, '');

/**
 * Turns fixed heights into minimum heights: editors fix table rows to one line, and longer text would overlap the next
 * row. Removes maximum heights and widths above 100%, since the user cannot scroll within the text.
 */
export const withRoom = (style: string) =>
  style
    .replace(/(?<![\w-])max-height\s*:[^;]*/gi, '')
    .replace(/(?<![\w-])height(?=\s*:)/gi, 'min-height')
    .replace(/(?<![\w-])((?:max-)?width)\s*:\s*[1-9]\d\d(\.\d+)?%/gi, '$1:100%');

const FONT_SIZES = [10, 13, 16, 18, 24, 32, 48];

/** Turns the old HTML attributes for colour, size and alignment, which some editors still write, into styles. */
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
