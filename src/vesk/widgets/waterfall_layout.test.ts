/*
 * Checks card positions and total height.
 */
import { placeCards } from './waterfall_layout';

test('puts each card under the shortest column', () => {
  const { places, height } = placeCards([100, 60, 30, 50], { columns: 2, gap: 8 });
  expect(places.map(({ column, y }) => [column, y])).toEqual([
    [0, 0],
    [1, 0],
    [1, 68],
    [1, 106],
  ]);
  // The columns end at 108 and 164; without the last gap, 164 - 8 = 156.
  expect(height).toBe(156);
  expect(placeCards([], { columns: 2, gap: 8 }).height).toBe(0);
});
