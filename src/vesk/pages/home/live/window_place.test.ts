import { placeOf } from './window_place';

const bounds = { width: 288, height: 696 };

test.each([
  ['the first drag stops at the left edge alone', true, { x: -5, y: -40 }, { x: 0, y: -40 }],
  ['and lets the window go far out', true, { x: 500, y: 900 }, { x: 500, y: 900 }],
  ['later ones keep it on the screen', false, { x: 500, y: -40 }, { x: 288, y: 0 }],
])('%s', (_, isFirstDrag, to, place) => expect(placeOf(to, isFirstDrag, bounds)).toEqual(place));
