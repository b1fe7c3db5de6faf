import { ExpressionUtil } from './expression_util';
import { FoldedText } from './folded_text';

test('every emoji has a character', () => {
  for (const name of ExpressionUtil.expandExpression.keys())
    expect(new FoldedText(`[${name}]`).shown).toMatch(/^\p{Emoji}\p{M}?$/u);
});

test.each([
  ['typing behind an emoji', '好[微笑]', '好🙂啊', '好[微笑]啊'],
  ['typing between two', '[微笑][微笑]', '🙂a🙂', '[微笑]a[微笑]'],
  ['deleting one', 'a[微笑]b', 'ab', 'ab'],
  ['another one of the same half', '[微笑]', '🙂😎', '[微笑]😎'],
  ['one in the place of another', 'a[微笑]b', 'a😎b', 'a😎b'],
  ['the phone has the same character', '[强]', '👍👍', '[强]👍'],
  ['all at once', '[微笑]a', '', ''],
])('%s', (_, text, shown, result) => {
  const edit = new FoldedText(text).edit(shown);
  expect(edit.text).toBe(result);
});

test('places are found on both sides', () => {
  const folded = new FoldedText('a[微笑]b');
  expect([0, 1, 3, 4].map(folded.toText)).toEqual([0, 1, 5, 6]);
  expect([0, 1, 5, 6].map(folded.toShown)).toEqual([0, 1, 3, 4]);
});
