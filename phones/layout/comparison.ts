// Finds views that a phone lays out differently than a browser, where the app is developed.
import { execFile } from 'node:child_process';
import { join } from 'node:path';

import { type LaidOut, pageOf } from './browser_html';
import { type Box, componentsAround, type HostView, isInput, isText } from './host_view';
import { layoutAround } from './measures';
import { linesOf, type PhoneLayout } from './phone_layout';
import { SCALE } from './text_size';

/** Tolerated difference, in units of the 375 × 812 design. */
const LIMIT = 2;

interface Place extends LaidOut, Box {
  name: string;
  kids: Place[];
}

function placeOf(view: HostView, layout: PhoneLayout): Place[] {
  const entry = layout.entryOf(view);
  const frame = layout.frameOf(view);
  if (!entry || !frame || entry.style.display === 'none') return [];
  const hasText = isText(view) || isInput(view);
  return [
    {
      ...frame,
      name: `${view.type} in ${componentsAround(view).slice(0, 4).join(' < ')}`,
      style: entry.style,
      lines: linesOf(view),
      ...(hasText && { runs: entry.runs }),
      kids: entry.kids.flatMap(it => placeOf(it, layout)),
    },
  ];
}

async function browserBoxes(pages: string[]): Promise<Box[][]> {
  const answer = await new Promise<string>((resolve, reject) => {
    const child = execFile(
      process.execPath,
      [join(__dirname, 'browser_boxes.mjs')],
      { maxBuffer: Infinity },
      (error, output) => (error ? reject(error) : resolve(output)),
    );
    child.stdin!.end(pages.map(it => `${JSON.stringify(it)}\n`).join(''));
  });
  return answer
    .trim()
    .split('\n')
    .map(line =>
      (JSON.parse(line) as number[][]).map(box => {
        const [x, y, width, height] = box.map(it => it / SCALE);
        return { x, y, width, height } as Box;
      }),
    );
}

const flat = (views: Place[]): Place[] => views.flatMap(it => [it, ...flat(it.kids)]);
const show = ({ x, y, width, height }: Box) =>
  `${Math.round(width)} × ${Math.round(height)} at ${Math.round(x)}, ${Math.round(y)}`;

const SIZE = ['width', 'height'] as const;
const PLACE = ['x', 'y', ...SIZE] as const;

/** Views of unknown size are not compared. Jest does not know the size of packaged images. */
const isOfUnknownSize = ({ style }: Place) => style.width === 'auto' || style.height === 'auto';

/** Pages with the same tree of views are compared once, whatever their texts and sizes. */
const shapeOf = ({ name, kids }: Place): string => `${name}(${kids.map(shapeOf).join()})`;

/** Collects pages as the phone has laid them out, to have them laid out by a single browser process. */
export class Comparison {
  private readonly states = new Map<string, { name: string; views: Place[] }>();

  add(name: string, view: HostView) {
    const views = placeOf(view, layoutAround(view));
    const shape = views.map(shapeOf).join();
    if (!this.states.has(shape)) this.states.set(shape, { name, views });
  }

  /** Describes each view that differs, with the page on which it was found first. */
  async differences() {
    const states = [...this.states.values()];
    const pages = await browserBoxes(states.map(it => pageOf(it.views)));
    const found = new Map<string, string>();
    states.forEach(({ name, views }, index) => {
      const boxes = new Map(flat(views).map((it, at) => [it, pages[index]![at]!]));
      const isSame = (view: Place, keys: readonly (keyof Box)[]) =>
        isOfUnknownSize(view) || keys.every(key => Math.abs(view[key] - boxes.get(view)![key]) <= LIMIT);
      const look = ({ kids, style, width, height }: Place) => {
        if (!width || !height || style.opacity === 0) return;
        kids.forEach(look);
        // A baseline alignment cannot be compared: the boxes that stand for characters have no baseline.
        const sides = style.alignItems === 'baseline' ? SIZE : PLACE;
        // Reports the innermost view that differs, not its ancestors and siblings, whose layout follows from it.
        const other = kids.find(it => it.style.opacity !== 0 && !isSame(it, sides));
        if (!other || found.has(other.name) || other.kids.some(it => !isSame(it, SIZE))) return;
        found.set(
          other.name,
          `${name}: ${other.name}: ${show(other)}, in a browser ${show(boxes.get(other)!)}`,
        );
      };
      views.forEach(look);
    });
    return [...found.values()];
  }
}
