/** Decides what a text field shows after an edit. */
export type TextFormatter = (oldText: string, newText: string) => string;

/** An iPhone puts thin blanks between the syllables of a word that is spelled and not chosen yet. */
export const withoutSyllableGaps = (text: string) => text.replace(/\u2006/g, '');

/**
 * What contacts and web pages put around numbers and names to be copied. Nobody sees these marks, but a form would refuse
 * the text for them, or take one for a digit.
 */
export const withoutHiddenMarks = (text: string) =>
  text.replace(/[\u200B\u200E\u200F\u202A-\u202E\u2060\u2066-\u2069\uFEFF]/g, '');

/** Chinese texts may have digits and letters as wide as their characters. */
const narrow = (text: string) =>
  text.replace(/[！-～]/g, it => String.fromCharCode(it.charCodeAt(0) - 0xfee0));

/** Refuses decimals beyond `places`. */
export const PrecisionLimitFormatter =
  (places: number): TextFormatter =>
  (oldText, newText) => {
    // Chinese keyboards may write 。 for the decimal point, and phones of some regions only have a comma for it. A comma
    // before three digits, or beside another separator, groups thousands.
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

/** Drops every character that the expression matches neither as it stands nor in its narrow form. */
export const allowOnly =
  (character: RegExp): TextFormatter =>
  (_, newText) =>
    [...newText]
      .map(it => (character.test(it) ? it : narrow(it)))
      .filter(it => character.test(it))
      .join('');

/** For names of places, which take plain letters, digits and hyphens alone: a Chinese keyboard may write wider ones. */
export const plainLetters: TextFormatter = (_, text) =>
  text.replace(/[０-９Ａ-Ｚａ-ｚ－＿]/g, it => narrow(it)).replace(/[–—]+/g, '-');

/** Lets no more than `limit` characters in, counted as the user sees them. */
export const limitLength =
  (limit: number): TextFormatter =>
  (oldText, newText) => {
    const characters = charactersOf(newText);
    if (characters.length <= limit) return newText;
    // Typing into the middle of a full field must not push its end out.
    const isFull = charactersOf(oldText).length === limit;
    return isFull && isInsertion(oldText, newText) ? oldText : characters.slice(0, limit).join('');
  };

/** A code that a keyboard takes from its message goes to the caret, and is meant for the former one's place. */
export const renewCode =
  (length: number): TextFormatter =>
  (oldText, newText) => {
    const isInsertedAsWhole = newText.length === oldText.length + length;
    return isInsertedAsWhole && newText.startsWith(oldText) ? newText.slice(oldText.length) : newText;
  };

/** Browsers, phones and their contacts write a number with the country's code. */
const withoutCountry: TextFormatter = (_, text) => text.replace(/^86(?=1\d{10}$)/, '');

export const PHONE_LENGTH = 11;

/** The number of a mobile phone, however it was written. */
export const PHONE_NUMBER = [allowOnly(/\d/), withoutCountry, limitLength(PHONE_LENGTH)];

export const applyFormatters = (formatters: readonly TextFormatter[], oldText: string, newText: string) =>
  formatters.reduce((text, format) => format(oldText, text), newText);

/** A flag; or a sign with its accents or its colour of skin, and with all that is joined to it, as in a family. */
const CHARACTER = /[\u{1F1E6}-\u{1F1FF}]{2}|[^](?:[\p{M}\u{1F3FB}-\u{1F3FF}]|\u200D[^])*/gu;

/** The characters as the user sees them. Phones' JavaScript has nothing of its own for it. */
export const charactersOf = (text: string): string[] => text.match(CHARACTER) ?? [];

function isInsertion(oldText: string, newText: string) {
  let same = 0;
  while (same < oldText.length && oldText[same] === newText[same]) same++;
  return newText.endsWith(oldText.slice(same));
}
