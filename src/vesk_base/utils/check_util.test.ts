/*
 * Calls the static checks of `CheckUtil` directly, with rows and lists that need no setup.
 */
import { CheckUtil } from './check_util';

test.each([
  ['www.a', true],
  ['www.', false],
  ['WWW.a', false],
  ['://a', true],
  ['http://', false],
  ['HTTP://a', false],
  ['https://a b', true],
  ['see https://a', false],
  ['', false],
  [null, false],
])('`isUrl` of "%s" is %s', (text, expected) => {
  expect(CheckUtil.isUrl(text)).toBe(expected);
});

test('adds a scheme to URLs that begin with "www."', () => {
  expect(['www.a', 'www.', 'a.com', null].map(CheckUtil.urlString)).toEqual([
    'http://www.a',
    'www.',
    'a.com',
    '',
  ]);
});

test('recognises Chinese characters and full-width punctuation', () => {
  const texts = ['abc你', '，。', 'a, b'];
  expect(texts.map(CheckUtil.isContainsChinese)).toEqual([true, false, false]);
  expect(texts.map(CheckUtil.isContainsDoubleChars)).toEqual([false, true, false]);
});
