import { splitSpecialText } from './special_spans';

/** The parts of a text. All but the plain ones begin with their kind. */
const split = (text: string, recognizeLinks = true) =>
  splitSpecialText(text, { recognizeLinks }).map(({ kind, source }) =>
    kind === 'text' ? source : `${kind} ${source}`,
  );

test.each<[text: string, pieces: string[]]>([
  ['', []],
  ['你好[微笑]', ['你好', 'emoji [微笑]']],
  ['[微笑][微笑]', ['emoji [微笑]', 'emoji [微笑]']],
  ['[abc]', ['brackets [abc]']],
  ['[constructor]', ['brackets [constructor]']],
  ['[[微笑]', ['emoji [[微笑]']],
  ['好[微笑', ['好', '[', '微笑']],
  ['好[', ['好', '[']],
  ['看http://abc。好', ['看', 'link http://abc', '。好']],
  ['见https://abc 再', ['见', 'link https://abc', ' 再']],
  ['http://abc\nd', ['link http://abc\nd']],
  ['http://abc[微笑]', ['link http://abc[', '微笑]']],
  ['http://www.a', ['link http://www.a']],
  ['http:// x', ['link http://', ' x']],
  ['到http://', ['到', 'http://']],
  ['#CTM#[45分钟未回复] 你好', ['timeout #CTM#[45分钟未回复] ', '你好']],
  ['#CTL#[5分钟未回复]', ['#CTL#', 'brackets [5分钟未回复]']],
])('splits %j', (text, pieces) => {
  expect(split(text)).toEqual(pieces);
  expect(
    splitSpecialText(text, { recognizeLinks: true }).every(it => text.startsWith(it.source, it.start)),
  ).toBe(true);
});

test('treats a URL as plain text without `recognizeLinks`', () => {
  expect(split('见https://abc', false)).toEqual(['见https://abc']);
});

test('splits a text full of open brackets in linear time', () => {
  const text = '['.repeat(1000);
  const search = String.prototype.indexOf;
  let characters = 0;
  const spy = jest.spyOn(String.prototype, 'indexOf').mockImplementation(function (
    this: string,
    part,
    from = 0,
  ) {
    const found = search.call(this, part, from);
    characters += (found < 0 ? this.length : found) - from;
    return found;
  });
  splitSpecialText(text);
  spy.mockRestore();
  expect(characters).toBeLessThan(5 * text.length);
});
