// Converts views to HTML with the same styles, so that a browser can lay them out.
import type { Style } from './host_view';
import { type Run, SCALE } from './text_size';

/** A view as the phone has laid it out, with everything that its layout depends on. */
export interface LaidOut {
  style: Style;
  width: number;
  height: number;
  runs?: Run[];
  lines: number;
  kids: LaidOut[];
}

/** React Native's default styles. Text has no font: each character is a box of a known size (see `text_size.ts`). */
const RULES = `<style>
*{box-sizing:border-box;margin:0;padding:0}
div{display:flex;flex-direction:column;flex-shrink:0;position:relative;border:0 solid;min-width:0;min-height:0}
p{flex-shrink:0;position:relative;border:0 solid;font-size:0;line-height:0}
p.one{max-width:100%;white-space:nowrap;overflow:hidden}
p.some{display:-webkit-box;max-width:100%;-webkit-box-orient:vertical;overflow:clip}
i{display:inline-block;vertical-align:top}
</style>`;

const SIDES = ['Top', 'Right', 'Bottom', 'Left'];
const PLAIN =
  /^(((min|max)?(width|height))|top|right|bottom|left|inset|(row|column)?gap|flex(Basis|Grow|Shrink|Direction|Wrap)|align(Items|Self|Content)|justifyContent|position|aspectRatio|display)$/i;
const UNITLESS = /^(flexGrow|flexShrink|aspectRatio)$/;

const kebab = (name: string) => name.replace(/[A-Z]/g, it => `-${it.toLowerCase()}`);
/** Browsers draw no border thinner than a pixel, so all lengths are multiplied by the phone's pixel ratio. */
const px = (value: number) => `${value * SCALE}px`;
const cssValue = (name: string, value: unknown) =>
  typeof value === 'number' && !UNITLESS.test(name) ? px(value) : String(value);

/** The more specific name wins, regardless of the order: `marginLeft` before `marginHorizontal` before `margin`. */
function edgeOf(style: Style, name: string, side: string, suffix = '') {
  const isAcross = /Left|Right/.test(side);
  const names = [side, ...(isAcross ? [side === 'Left' ? 'Start' : 'End', 'Horizontal'] : ['Vertical']), ''];
  return names.map(it => style[name + it + suffix]).find(it => it !== undefined);
}

function cssOf(style: Style) {
  const css: [string, unknown][] = [];
  for (const side of SIDES)
    for (const [name, suffix] of [['margin'], ['padding'], ['border', 'Width']] as const)
      css.push([`${name}${side}${suffix ?? ''}`, edgeOf(style, name, side, suffix)]);
  // Keeps the order of the style: if it has both `flex` and `flexGrow`, the later one wins.
  for (const [name, value] of Object.entries(style)) {
    if (PLAIN.test(name)) css.push([name, value]);
    if (name === 'flex') css.push(['flex', value ? `${String(value)} 1 0%` : undefined]);
    if (name === 'start') css.push(['left', value]);
    if (name === 'end') css.push(['right', value]);
  }
  if (/hidden|scroll/.test(String(style.overflow))) css.push(['overflow', 'hidden']);
  return css
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([name, value]) => `${kebab(name)}:${cssValue(name, value)}`)
    .join(';');
}

const letters = ({ count, width, height }: Run) =>
  count ? `<i style="width:${px(width)};height:${px(height)}"></i>`.repeat(count) : '<br>';

function htmlOf({ style, runs, lines, kids }: LaidOut): string {
  if (!runs) return `<div style="${cssOf(style)}">${kids.map(htmlOf).join('')}</div>`;
  const kind = { 0: '', 1: 'one' }[lines] ?? 'some';
  const clamp = kind === 'some' ? `;-webkit-line-clamp:${lines}` : '';
  return `<p class="${kind}" style="${cssOf(style)}${clamp}">${runs.map(letters).join('')}</p>`;
}

/** The HTML page with these views. The topmost views keep the size that they have on the phone. */
export const pageOf = (views: LaidOut[]) =>
  RULES +
  views
    .map(({ style, width, height, ...it }) => {
      const fixed = { position: 'absolute', width, height, top: 0, left: 0 };
      const { flex: _flex, flexGrow: _grow, ...rest } = style;
      return htmlOf({ ...it, width, height, style: { ...rest, ...fixed } });
    })
    .join('');
