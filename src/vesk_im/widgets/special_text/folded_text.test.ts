import { ExpressionUtil } from './expression_util';
import { FoldedText } from './folded_text';

test('has a Unicode emoji for each of the app’s emoji', () => {
  for (const name of ExpressionUtil.expandExpression.keys())
    expect(new FoldedText(`[${name}]`).shown).toMatch(/^\p{Emoji}\p{M}?$/u);
});

test.each([
  ['typing after an emoji', '好[微笑]', '好🙂啊', '好[微笑]啊'],
  ['typing between two emoji', '[微笑][微笑]', '🙂a🙂', '[微笑]a[微笑]'],
  ['deleting an emoji', 'a[微笑]b', 'ab', 'ab'],
  ['adding an emoji with the same high surrogate', '[微笑]', '🙂😎', '[微笑]😎'],
  ['replacing an emoji with another one', 'a[微笑]b', 'a😎b', 'a😎b'],
  ['replacing an emoji by one that also has a variation selector', '[胜利]', '❤\uFE0F', '❤\uFE0F'],
  ['adding the same emoji from the phone’s keyboard', '[强]', '👍👍', '[强]👍'],
  ['deleting everything', '[微笑]a', '', ''],
])('applies an edit to the text: %s', (_, text, shown, result) => {
  const edit = new FoldedText(text).edit(shown);
  expect(edit.text).toBe(result);
});

test('converts offsets in both directions', () => {
  const folded = new FoldedText('a[微笑]b');
  expect([0, 1, 3, 4].map(folded.toText)).toEqual([0, 1, 5, 6]);
  expect([0, 1, 5, 6].map(folded.toShown)).toEqual([0, 1, 3, 4]);
});
