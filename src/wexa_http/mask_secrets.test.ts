/*
 * Feeds request and reply texts to `maskSecrets` and compares the whole result, so a case fails
 * both when a secret stays readable and when a harmless field is masked. The rows cover JSON, JSON
 * nested in a string, URLs and header lines.
 */
import { maskSecrets } from './mask_secrets';

test.each([
  ['{"phone":"138","password":"0a1b"}', '{"phone":"138","password":"***"}'],
  ['{"code":"123456","n":1}', '{"code":"***","n":1}'],
  ['{"code":123456}', '{"code":"***"}'],
  ['{"neCaptchaValidate" : "a\\"b"}', '{"neCaptchaValidate" : "***"}'],
  ['{"dump":"{\\"token\\":\\"x y\\",\\"id\\":1}"}', '{"dump":"{\\"token\\":\\"***\\",\\"id\\":1}"}'],
  ['http://a/b?access_token=x%2By&id=2', 'http://a/b?access_token=***&id=2'],
  ['http://a/b?id=2&code=12#c', 'http://a/b?id=2&code=***#c'],
  ['{"skuCode":"a","cityCode":1}', '{"skuCode":"a","cityCode":1}'],
])('masks the secrets in the request %s', (text, expected) => {
  expect(maskSecrets(text, { isRequest: true })).toBe(expected);
});

// Here `code` is a result code and stays readable, unlike in requests.
test.each([
  [
    '{"code":3602,"data":{"accessToken":"x","userSign":"s"}}',
    '{"code":3602,"data":{"accessToken":"***","userSign":"***"}}',
  ],
  ['a: b\nset-cookie: SCN=1; Path=/\nc: d', 'a: b\nset-cookie: ***\nc: d'],
])('masks the secrets in the reply %s', (text, expected) => {
  expect(maskSecrets(text)).toBe(expected);
});

// Null and empty entries must be skipped: replacing an empty string would insert the mask between
// all characters.
test('masks a known secret everywhere, also URL-encoded', () => {
  expect(maskSecrets('no session "a+b" in /x/a%2Bb', { known: ['a+b', null, ''] })).toBe(
    'no session "***" in /x/***',
  );
});
