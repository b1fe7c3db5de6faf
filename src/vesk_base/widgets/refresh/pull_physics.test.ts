/*
 * Checks the arithmetic of pulling with plain numbers, without a gesture or a list.
 */
import { dropStretch } from './drop_shape';
import { nextTravel, stretch, travelFor } from './pull_physics';

// With a length of 700, a travel of 100 gives about 51 and one of 200 about 95, which is less than
// twice as much.
test('`stretch` follows the finger less the further it moves, and `travelFor` is its inverse', () => {
  expect(stretch(100, 700)).toBeLessThan(100);
  expect(stretch(200, 700)).toBeLessThan(2 * stretch(100, 700));
  expect(stretch(1e6, 700)).toBeLessThan(700);
  for (const pull of [0, 60, -45]) expect(stretch(travelFor(pull, 700), 700)).toBeCloseTo(pull);
});

// Without the check for a length of 0, the first two calls would divide 0 by 0.
test('the pull is 0 and not NaN before the list has been measured', () => {
  expect([travelFor(0, 0), stretch(0, 0), stretch(5, 0)]).toEqual([0, 0, 0]);
});

test.each([
  ['pulled at its start', 0, 5, true, false, 5],
  ['scrolled in its middle', 0, 5, false, false, 0],
  ['pulled at its end', 0, -5, false, true, -5],
  ['scrolled on from its start', 0, -5, true, false, 0],
  ['pushed back', 8, -5, true, false, 3],
  ['pushed back further than it was pulled', 3, -5, true, true, 0],
])('computes the pull of a list that is %s', (_, travel, step, canPullStart, canPullEnd, expected) => {
  expect(nextTravel({ travel, step, canPullStart, canPullEnd })).toBe(expected);
});

// The stretch begins beyond 44 and is capped from 94 on, as 94 - 44 = 50.
test.each([
  [0, 0],
  [44, 0],
  [60, 16],
  [94, 50],
  [200, 50],
])('a pull by %i stretches the drop in the header by %i', (pull, expected) => {
  expect(dropStretch(pull)).toBe(expected);
});
