import { sliderLayout } from './slider_layout';

const nothing = (at: number) => ({ from: at, to: at });

// 200 wide: the track goes from 8 to 192, the thumb from 22 to 178.
test.each([
  ['at the start, without a buffered part', 0, 0.5, 22, nothing(8), nothing(22), { from: 22, to: 192 }],
  [
    'in the middle of a half-loaded video',
    0.5,
    0.75,
    100,
    { from: 8, to: 100 },
    { from: 100, to: 139 },
    { from: 100, to: 192 },
  ],
  [
    'in the middle of a loaded video',
    0.5,
    1,
    100,
    { from: 8, to: 100 },
    { from: 100, to: 192 },
    { from: 100, to: 192 },
  ],
  ['at the end', 1, 1, 192, { from: 8, to: 178 }, { from: 178, to: 192 }, nothing(178)],
])(
  'places the thumb and the parts of the track %s',
  (_, value, bufferValue, thumb, played, buffered, remaining) => {
    expect(sliderLayout(200, value, bufferValue)).toEqual({ thumb, played, buffered, remaining });
  },
);
