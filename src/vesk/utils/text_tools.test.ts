/*
 * Checks the text helpers behind form fields with tables of inputs and expected results: validity
 * tests, edit formatters, and the conversions of milliseconds and counts to text. A formatter
 * receives the text before and after an edit and returns the text to show; `applyFormatters` runs
 * several of them on one edit, so their order matters.
 */
import { CommonUtil } from '@/vesk_base/utils/common_util';
import {
  allowOnly,
  applyFormatters,
  limitLength,
  PHONE_NUMBER,
  plainLetters,
  PrecisionLimitFormatter,
  renewCode,
} from '@/vesk_base/utils/text_formatters';
import { FormatterUtils } from './formatter_utils';
import { RegExpUtils } from './regexp_utils';

describe('the validation of form fields', () => {
  it.each([
    [
      RegExpUtils.isValidPhone,
      ['13800138000', '19912345678'],
      ['12800138000', '1380013800', '138001380001', ''],
    ],
    [RegExpUtils.isHouseAddressRegExp, ['幸福小区3-201'], ['幸福小区 3', '3.201', '']],
    [RegExpUtils.isAddroomRegExp, ['主卧_1'], ['主卧-1', '']],
    [RegExpUtils.isNameRegExp, ['李 雷'], ['李·雷', 'J.']],
    [RegExpUtils.isShopAddressRegExp, ['请😀', ' a', '，', '\n'], ['😀请', '']],
  ])('the check %p accepts only valid texts', (test, good, bad) => {
    // Comparing the wrongly judged texts with an empty list makes a failure print exactly those
    // texts.
    expect(good.filter(it => !test(it))).toEqual([]);
    expect(bad.filter(test)).toEqual([]);
  });
});

describe('formatters of text fields', () => {
  // A comma typed after 89 becomes the decimal point, while the one in a pasted "1,200" is
  // dropped. An edit that adds a second point leaves "1.2" as it was.
  it.each([
    ['12.34', '12.345', '12.34'],
    ['89', '89。5', '89.5'],
    ['89', '89,5', '89.5'],
    ['', '1,200', '1200'],
    ['', '1,200.5', '1200.5'],
    ['', '.5', '0.'],
    ['1', '1a2', '12'],
    ['1.2', '1.2.3', '1.2'],
    ['1.2', '1.2.', '1.2'],
    ['12', '12.', '12.'],
    ['', '８９．５', '89.5'],
  ])('limits to two decimals: "%s" edited to "%s" becomes "%s"', (before, after, shown) => {
    expect(PrecisionLimitFormatter(2)(before, after)).toBe(shown);
  });

  // An insertion into a full field is undone, giving "abc" and not "aXb", whereas a paste over
  // everything is cut to "wxy". The family emoji has eight UTF-16 code units but counts as one
  // character.
  it.each([
    ['abc', 'abcd', 'abc', 'one more at the end'],
    ['abc', 'aXbc', 'abc', 'one more in the middle'],
    ['abc', 'wxyz', 'wxy', 'a long text pasted over everything'],
    ['', '👨‍👩‍👧é好x', '👨‍👩‍👧é好', 'characters of several code units'],
  ])('limits to three characters: "%s" edited to "%s" becomes "%s" (%s)', (before, after, shown) => {
    expect(limitLength(3)(before, after)).toBe(shown);
  });

  it.each([
    ['111111', '111111222222', '222222', 'a new code'],
    ['12', '12123456', '123456', 'a pasted code after some typed digits'],
    ['12345', '123456', '123456', 'the last key'],
    ['123456', '1234567', '123456', 'a key too many'],
  ])('a code of six digits: "%s" edited to "%s" becomes "%s" (%s)', (before, after, shown) => {
    // `renewCode` has to come first: `limitLength` alone would reduce "111111222222" to six
    // characters before the new code could be found.
    expect(applyFormatters([renewCode(6), limitLength(6)], before, after)).toBe(shown);
  });

  it.each([' +86 139 1234 5678', '0086-13912345678', '139-1234-5678'])(
    'the pasted phone number "%s" keeps its eleven digits',
    text => expect(applyFormatters(PHONE_NUMBER, '', text)).toBe('13912345678'),
  );

  it('applies formatters in their order', () => {
    const digits = allowOnly(/\d/);
    // Here the limit leaves "a1b", of which only "1" is a digit; in the other order the letters no
    // longer use up the limit.
    expect(applyFormatters([limitLength(3), digits], '', 'a1b2c3')).toBe('1');
    expect(applyFormatters([digits, limitLength(3)], '', 'a1b2c3')).toBe('123');
  });

  it('accepts full-width characters as their normal forms', () => {
    expect(allowOnly(/\d/)('', '电话：１３８-0000')).toBe('1380000');
    // The full-width colon stays as it is because the pattern names it, while "９" becomes "9".
    expect(allowOnly(/[\d：]/)('', '时间：９')).toBe('：9');
    expect(RegExpUtils.isHouseAddressRegExp(plainLetters('', 'Ａ座３－２０１—2'))).toBe(true);
  });
});

// Fractions of a second are cut off, so 1499 ms is one second, and hours may grow beyond two
// digits.
it.each([
  [null, '00:00:00'],
  [1499, '00:00:01'],
  [61000, '00:01:01'],
  [1800000, '00:30:00'],
  [3600000, '01:00:00'],
  [360000000, '100:00:00'],
])('writes %s ms as %s', (ms, text) => {
  expect(FormatterUtils.getTimeformatByMs(ms)).toBe(text);
});

// From 10000 on, the count is given in units of "w" with one rounded decimal, without ".0": 99999
// is 9.9999 units and becomes "10w".
it.each([
  [null, '0'],
  [-3, '-3'],
  [9999, '9999'],
  [10000, '1w'],
  [12345, '1.2w'],
  [99999, '10w'],
])('writes the count %s as %s', (count, text) => {
  expect(CommonUtil.transCommentNum(count)).toBe(text);
});
