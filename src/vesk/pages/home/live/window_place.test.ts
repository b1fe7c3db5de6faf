import { placeBeside, placeOf } from './window_place';

const bounds = { width: 288, height: 696 };

test.each([
  ['the first drag stops at the left edge, but not at the top', true, { x: -5, y: -40 }, { x: 0, y: -40 }],
  ['the first drag may move the window off the screen', true, { x: 500, y: 900 }, { x: 500, y: 900 }],
  ['later drags keep the window on the screen', false, { x: 500, y: -40 }, { x: 288, y: 0 }],
])('%s', (_, isFirstDrag, to, place) => expect(placeOf(to, isFirstDrag, bounds)).toEqual(place));

const size = { width: 87, height: 116 };
const call = { x: 280, y: 150, width: 95, height: 134 };

test.each([
  ['keeps its place without a call window', { x: 272, y: 180 }, null, { x: 272, y: 180 }],
  ['keeps its place if it does not overlap the call window', { x: 272, y: 284 }, call, { x: 272, y: 284 }],
  ['moves to the left of a call window that it would overlap', { x: 272, y: 180 }, call, { x: 185, y: 180 }],
  [
    'moves below the call window if there is no room on the left',
    { x: 60, y: 180 },
    { ...call, x: 90 },
    { x: 60, y: 292 },
  ],
])('%s', (_, place, other, expected) => expect(placeBeside(place, size, other)).toEqual(expected));
