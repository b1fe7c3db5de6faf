import { placeBeside } from './window_place';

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
