import { letterNear, lettersOf } from './letters';

/** The boxes of a text with three letters on each line. */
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
  ['both halves of a surrogate pair', 40, 5, '😀'],
  ['the end of a short line instead of the line above it', 40, 30, 'a'],
  ['the first letter for a point outside of the text', -50, -50, '好'],
])('dragging a selection handle to a point selects %s', (_, x, y, source) => {
  const { start, end } = letterNear(lettersOf(TEXT, boxes(4)), x, y);
  expect(TEXT.slice(start, end)).toBe(source);
});

test('finds no letters in a text with hidden characters', () => {
  expect(lettersOf('#CTL#等 了', boxes(2))).toEqual([]);
});
