import type { Rect } from '@/vesk_base/widgets/popup/popup_layout';

import { splitSpecialText } from './special_spans';

/** The position of a character or emoji on the screen, and its offsets in the text. */
export interface Letter extends Rect {
  start: number;
  end: number;
}

/** Matches the boxes of the visible characters with the text. Returns an empty list if the text has hidden ones. */
export function lettersOf(text: string, boxes: readonly Rect[]): Letter[] {
  const sources = splitSpecialText(text).flatMap(it => (it.kind === 'emoji' ? it.source : [...it.source]));
  if (sources.length !== boxes.length) return [];
  let end = 0;
  return boxes.map((box, index) => ({ ...box, start: end, end: (end += sources[index]!.length) }));
}

const distance = (point: number, from: number, length: number) =>
  Math.max(from - point, point - from - length, 0);

/** The letter that is closest to a point. The closest line counts first. */
export function letterNear(letters: readonly Letter[], x: number, y: number): Letter {
  const farness = (it: Letter) => distance(y, it.y, it.height) * 1000 + distance(x, it.x, it.width);
  return letters.reduce((best, it) => (farness(it) < farness(best) ? it : best));
}
