import { StyleSheet } from 'react-native';

import { type HostView, isInput, isText, isView, type Style } from './host_view';

/** Characters of the same size, or one view within the text. `count` is 0 for a line break. */
export interface Run {
  count: number;
  width: number;
  height: number;
}

/**
 * The width of a text, in characters as wide as the font size: a Chinese character counts as one, two Latin ones count
 * as one. No real font is used, since phones have different ones, and layout errors are found without one too.
 */
const lettersOf = (text: string) => [...text.replace(/[\x20-\x7e]{1,2}/g, '字')].length;

/** The phone's pixel ratio. */
export const SCALE = 3;

function runsIn(text: string, { fontSize, lineHeight, letterSpacing }: Style): Run[] {
  const size = Number(fontSize ?? 14);
  // Browsers round line heights to whole pixels.
  const height = Math.round(Number(lineHeight ?? size * 1.4) * SCALE) / SCALE;
  const width = size + Number(letterSpacing ?? 0);
  const lines = text.replace(/\n$/, '').split('\n');
  return lines.flatMap((line, index) => [
    ...(index ? [{ count: 0, width: 0, height }] : []),
    // An empty text is one line high.
    line || lines.length > 1 ? { count: lettersOf(line), width, height } : { count: 1, width: 0, height },
  ]);
}

/** The text of a text view or field, nested texts included, as runs of one style. */
export function runsOf(view: HostView, around: Style = {}): Run[] {
  const style = { ...around, ...StyleSheet.flatten(view.props.style) } as Style;
  if (isInput(view)) {
    const { value, defaultValue, placeholder } = view.props;
    return runsIn(value || defaultValue || placeholder || '', style);
  }
  if (!view.children.length) return runsIn('', style);
  return view.children.flatMap(child => {
    if (!isView(child)) return runsIn(child.text, style);
    if (isText(child)) return runsOf(child, style);
    const { width, height } = StyleSheet.flatten(child.props.style ?? {}) as Style;
    return [{ count: 1, width: Number(width) || 0, height: Number(height) || 0 }];
  });
}

/** The size of a text within a maximum width. */
export function sizeOfText(runs: Run[], limit: number, maxLines = 0) {
  let [x, line, widest, height, lines] = [0, 0, 0, 0, 0];
  let isWrapped = false;
  const endLine = () => {
    widest = Math.max(widest, x);
    if (!maxLines || lines < maxLines) height += line;
    lines++;
    x = line = 0;
  };
  for (const run of runs) {
    if (!run.count) {
      line ||= run.height;
      endLine();
    }
    for (let it = 0; it < run.count; it++) {
      if (x && x + run.width > limit + 0.01) {
        isWrapped = true;
        endLine();
      }
      x += run.width;
      line = Math.max(line, run.height);
    }
  }
  endLine();
  return { width: isWrapped ? limit : Math.min(limit, widest), height };
}
