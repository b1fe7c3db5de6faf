import { letterNear, lettersOf } from './letters';

/** Three letters on a line. */
const boxes = (count: number) =>
  Array.from({ length: count }, (_, at) => ({
    x: (at % 3) * 16,
    y: Math.floor(at / 3) * 22,
    width: 16,
    height: 22,
  }));

const TEXT = '好[微笑]😀a';

test.each([
  ['an emoji as a whole', 20, 5, '[微笑]'],
  ['both halves of a character', 40, 5, '😀'],
  ['the end of a short line, not what stands above the finger', 40, 30, 'a'],
  ['the first letter from outside', -50, -50, '好'],
])('a handle takes %s', (_, x, y, source) => {
  const { start, end } = letterNear(lettersOf(TEXT, boxes(4)), x, y);
  expect(TEXT.slice(start, end)).toBe(source);
});

test('a text that hides characters has no letters to choose from', () => {
  expect(lettersOf('#CTL#等 了', boxes(2))).toEqual([]);
});
