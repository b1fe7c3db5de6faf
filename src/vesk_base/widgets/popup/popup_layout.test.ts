import { columnCount, layOutPopup } from './popup_layout';

const screen = { width: 375, top: 40 };
const anchor = (x: number, y: number) => ({ x, y, width: 20, height: 20 });

it.each([
  [1, 5, 1, 5],
  [4, 3, 3, 1],
  [4, 4, 2, 2],
  [4, 5, 3, 2],
  [4, 6, 3, 2],
  [4, 7, 4, 2],
  [2, 3, 2, 2],
])('with `maxColumn` %i, %i items take %i columns and %i rows', (maxColumn, count, columns, rows) => {
  const layout = layOutPopup(anchor(100, 700), count, columnCount(count, maxColumn), screen);
  expect([layout.columns, layout.width, layout.height]).toEqual([columns, columns * 140, rows * 48]);
});

it.each([
  ['above its anchor', anchor(180, 400), { x: 120, y: 294, isDown: true, arrowX: 182.5 }],
  ['below an anchor near the top', anchor(180, 146), { y: 176, isDown: false }],
  ['away from the left edge', anchor(0, 400), { x: 10, arrowX: 2.5 }],
  ['away from the right edge', anchor(350, 400), { x: 225, arrowX: 352.5 }],
])('places the menu %s', (_name, rect, place) => {
  expect(layOutPopup(rect, 2, 1, screen)).toMatchObject(place);
});
