/*
 * Checks the formulas that turn a scroll offset into opacities and positions, for a bar that
 * shrinks from 275 to 88 pixels and so collapses over 187.
 */
import { backgroundOpacity, backgroundTop, pictureProgress, toolbarOpacity } from './collapse';

const extents = { minExtent: 88, maxExtent: 275 };

// At 131 the toolbar value is (275 - 131 - 88) / 88 = 0.636, and the background is about to fade,
// 56 pixels before the end.
test.each([
  [0, 1, 0, 1],
  [99, 1, 0, 1],
  [131, 0.636, 0.152, 1],
  [143, 0.5, 0.333, 0.786],
  [173, 0.159, 0.788, 0.25],
  [187, 0, 1, 0.25],
  [900, 0, 1, 0.25],
])(
  'scrolled by %i, `toolbarOpacity` is %d, the picture has the opacity %d and the background %d',
  (scrolled, toolbar, picture, background) => {
    expect(toolbarOpacity(scrolled, extents)).toBeCloseTo(toolbar, 2);
    expect(pictureProgress(toolbar)).toBeCloseTo(picture, 2);
    expect(backgroundOpacity(scrolled, extents)).toBeCloseTo(background, 2);
  },
);

test('until the bar has collapsed, the background scrolls along (pin), by a quarter (parallax) or not at all', () => {
  // `Math.abs` drops the upward sign and turns the -0 at offset 0 into 0, which `toEqual` tells
  // apart.
  const tops = [0, 100, 187, 900].map(scrolled =>
    (['pin', 'parallax', 'none'] as const).map(mode => Math.abs(backgroundTop(scrolled, extents, mode))),
  );
  expect(tops).toEqual([
    [0, 0, 0],
    [100, 25, 0],
    [187, 46.75, 0],
    [187, 46.75, 0],
  ]);
});

test('a bar that cannot collapse shows its collapsed layers at once', () => {
  const flat = { minExtent: 88, maxExtent: 88 };
  expect(toolbarOpacity(0, flat)).toBe(0);
  expect(backgroundOpacity(0, flat)).toBe(1);
});
