/** Returns the text that a field shows after an edit. */
export type TextFormatter = (oldText: string, newText: string) => string;

/**
 * Removes what iOS puts into a text while the user is still writing it: thin spaces between the syllables of a Chinese
 * word, and U+FFFC where dictated words will appear. The latter may remain after the dictation (react-native#37188), and
 * other phones show it as a box.
 */
export const withoutInputMarks = (text: string) => text.replace(/[\u2006\uFFFC]/g, '');

/**
 * Removes invisible characters, which text from contacts and web pages may contain. They would count towards a field's
 * length limit, and a form could reject the text.
 */
export const withoutHiddenMarks = (text: string) =>
  text.replace(/[\u200B\u200E\u200F\u202A-\u202E\u2060\u2066-\u2069\uFEFF]/g, '');

/** Converts full-width letters, digits and signs, as Chinese keyboards write them, to ASCII. */
const narrow = (text: string) =>
  text.replace(/[！-～]/g, it => String.fromCharCode(it.charCodeAt(0) - 0xfee0));

/** Allows an amount with at most `places` decimals. */
export const PrecisionLimitFormatter =
  (places: number): TextFormatter =>
  (oldText, newText) => {
    // Chinese keyboards may write 。 for the decimal point, and in some regions the keyboard only has a comma. But a
    // comma before three digits, or beside another separator, groups thousands.
    const text = narrow(newText)
      .replaceAll('。', '.')
      .replace(/[^\d.,]/g, '')
      .replace(/^(\d*),(\d{0,2})$/, '$1.$2')
      .replaceAll(',', '');
    if (text.startsWith('.')) return '0.';
    const [whole = '', ...decimals] = text.split('.');
    if (!decimals.length) return text;
    return decimals.join('.').length > places ? oldText : `${whole}.${decimals[0]}`;
  };

/** Drops all characters that don't match `character`, after trying to convert them from full width to ASCII. */
export const allowOnly =
  (character: RegExp): TextFormatter =>
  (_, newText) =>
    [...newText]
      .map(it => (character.test(it) ? it : narrow(it)))
      .filter(it => character.test(it))
      .join('');

/** Converts full-width letters, digits and hyphens to ASCII, for names of houses, rooms and cameras. */
export const plainLetters: TextFormatter = (_, text) =>
  text.replace(/[０-９Ａ-Ｚａ-ｚ－＿]/g, it => narrow(it)).replace(/[–—]+/g, '-');

/** Limits a text to `limit` characters, counted as the user sees them: an emoji is one. */
export const limitLength =
  (limit: number): TextFormatter =>
  (oldText, newText) => {
    const characters = charactersOf(newText);
    if (characters.length <= limit) return newText;
    // Typing in the middle of a full field must not cut off its end.
    const isFull = charactersOf(oldText).length === limit;
    return isFull && isInsertion(oldText, newText) ? oldText : characters.slice(0, limit).join('');
  };

/** Replaces an old code by the new one from an SMS, which the keyboard inserts after the old one. */
export const renewCode =
  (length: number): TextFormatter =>
  (oldText, newText) => {
    const isInsertedAsWhole = newText.length === oldText.length + length;
    return isInsertedAsWhole && newText.startsWith(oldText) ? newText.slice(oldText.length) : newText;
  };

/** Auto-fill and contacts add the country code to a phone number, as +86 or 0086. */
const withoutCountry: TextFormatter = (_, text) => text.replace(/^(00)?86(?=1\d{10}$)/, '');

export const PHONE_LENGTH = 11;

/** The formatters of a field for a mobile phone number. */
export const PHONE_NUMBER = [allowOnly(/\d/), withoutCountry, limitLength(PHONE_LENGTH)];

export const applyFormatters = (formatters: readonly TextFormatter[], oldText: string, newText: string) =>
  formatters.reduce((text, format) => format(oldText, text), newText);

/** Matches a flag, or a character with its accents or skin tone and all emojis joined to it, such as a family. */
const CHARACTER = /[\u{1F1E6}-\u{1F1FF}]{2}|[^](?:[\p{M}\u{1F3FB}-\u{1F3FF}]|\u200D[^])*/gu;

/** Splits a text into the characters that the user sees, since Hermes has no `Intl.Segmenter`. */
export const charactersOf = (text: string): string[] => text.match(CHARACTER) ?? [];

function isInsertion(oldText: string, newText: string) {
  let same = 0;
  while (same < oldText.length && oldText[same] === newText[same]) same++;
  return newText.endsWith(oldText.slice(same));
}
