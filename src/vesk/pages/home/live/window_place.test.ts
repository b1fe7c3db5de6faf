import { placeBeside, placeOf } from './window_place';

const bounds = { width: 288, height: 696 };

test.each([
  ['the first drag stops at the left edge alone', true, { x: -5, y: -40 }, { x: 0, y: -40 }],
  ['and lets the window go far out', true, { x: 500, y: 900 }, { x: 500, y: 900 }],
  ['later ones keep it on the screen', false, { x: 500, y: -40 }, { x: 288, y: 0 }],
])('%s', (_, isFirstDrag, to, place) => expect(placeOf(to, isFirstDrag, bounds)).toEqual(place));

const size = { width: 87, height: 116 };
const call = { x: 280, y: 150, width: 95, height: 134 };

test.each([
  ['alone a window keeps its place', { x: 272, y: 180 }, null, { x: 272, y: 180 }],
  ['beside a call too', { x: 272, y: 284 }, call, { x: 272, y: 284 }],
  ['on a call it moves to the left', { x: 272, y: 180 }, call, { x: 185, y: 180 }],
  ['or below, where the left is full', { x: 60, y: 180 }, { ...call, x: 90 }, { x: 60, y: 292 }],
])('%s', (_, place, other, expected) => expect(placeBeside(place, size, other)).toEqual(expected));
