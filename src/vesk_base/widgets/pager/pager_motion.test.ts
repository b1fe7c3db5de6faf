import { FITTED, zoomedAt } from '../zoom/zoom_motion';
import { followFinger, mountedPages, restingPage, sightAt } from './pager_motion';

it.each([
  ['returns to the page after a short slow drag', 1.3, 100, 1],
  ['moves to the next page after a long drag', 1.6, 0, 2],
  ['moves to the next page after a fling', 1.1, 800, 2],
  ['returns to the page if a long drag ends with a fling back', 1.8, -800, 1],
  ['stops at the last page', 4.1, 800, 4],
])('%s', (_name, position, speed, page) => expect(restingPage(position, speed, 5)).toBe(page));

it.each([
  [2, 0, 5, [2]],
  [2.2, 0, 5, [2, 3]],
  [2.7, 1, 200, [2, 3, 4]],
  [0, 1, 5, [0, 1]],
  [4, 0, 3, [2]],
  [0, 1, 0, []],
])('at position %d, `keepAround` %i and %i pages in all, mounts %j', (position, around, count, pages) =>
  expect(mountedPages(sightAt(position), around, count)).toEqual(pages),
);

it('the user can drag a pager beyond its ends only if `bounces` is set', () => {
  expect([followFinger(-1, 3, false), followFinger(-1, 3, true)]).toEqual([0, -0.3]);
});

it('zooms around the finger, but leaves no gap beside the picture', () => {
  const wide = { width: 2000, height: 1000 };
  const frame = { width: 400, height: 800 };
  expect(zoomedAt(FITTED, 2, 300, 400, wide, frame)).toMatchObject({ scale: 2, x: -100 });
  expect(Math.abs(zoomedAt(FITTED, 2, 300, 700, wide, frame).y)).toBe(0);
});
