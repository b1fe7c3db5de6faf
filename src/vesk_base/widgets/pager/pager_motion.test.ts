import { FITTED, zoomedAt } from '../zoom/zoom_motion';
import { followFinger, mountedPages, restingPage, sightAt } from './pager_motion';

it.each([
  ['a short slow drag goes back', 1.3, 100, 1],
  ['a long one goes on', 1.6, 0, 2],
  ['a fling goes on', 1.1, 800, 2],
  ['a fling back undoes a long drag', 1.8, -800, 1],
  ['nothing lies beyond the last page', 4.1, 800, 4],
])('%s', (_name, position, speed, page) => expect(restingPage(position, speed, 5)).toBe(page));

it.each([
  [2, 0, 5, [2]],
  [2.2, 0, 5, [2, 3]],
  [2.7, 1, 200, [2, 3, 4]],
  [0, 1, 5, [0, 1]],
  [4, 0, 3, [2]],
  [0, 1, 0, []],
])('at %d, keeping %i around of %i, the pages %j are mounted', (position, around, count, pages) =>
  expect(mountedPages(sightAt(position), around, count)).toEqual(pages),
);

it('gives beyond an end only when it bounces', () => {
  expect([followFinger(-1, 3, false), followFinger(-1, 3, true)]).toEqual([0, -0.3]);
});

it('zooms around the finger, and leaves no gap beside the picture', () => {
  const wide = { width: 2000, height: 1000 };
  const frame = { width: 400, height: 800 };
  expect(zoomedAt(FITTED, 2, 300, 400, wide, frame)).toMatchObject({ scale: 2, x: -100 });
  expect(Math.abs(zoomedAt(FITTED, 2, 300, 700, wide, frame).y)).toBe(0);
});
