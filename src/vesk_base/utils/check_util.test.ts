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
])('%s is an address: %s', (text, expected) => {
  expect(CheckUtil.isUrl(text)).toBe(expected);
});

test('completes an address without a scheme', () => {
  expect(['www.a', 'www.', 'a.com', null].map(CheckUtil.urlString)).toEqual([
    'http://www.a',
    'www.',
    'a.com',
    '',
  ]);
});

test('tells Chinese characters and punctuation apart', () => {
  const texts = ['abc你', '，。', 'a, b'];
  expect(texts.map(CheckUtil.isContainsChinese)).toEqual([true, false, false]);
  expect(texts.map(CheckUtil.isContainsDoubleChars)).toEqual([false, true, false]);
});
