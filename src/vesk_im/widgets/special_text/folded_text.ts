import { Platform } from 'react-native';

import { splitSpecialText } from './special_spans';

/** Android 12 and older versions cannot show the saluting face. */
const hasSalute = Platform.OS !== 'android' || Platform.Version >= 33;

/** The Unicode emoji that are most similar to the app's images. */
const CHARACTERS: Record<string, string> = {
  微笑: '🙂',
  得意: '😎',
  愉快: '😊',
  害羞: '😳',
  好的: hasSalute ? '🫡' : '🆗',
  汗: '😓',
  可怜: '🥺',
  抓狂: '😱',
  难过: '😞',
  吃惊: '😲',
  破涕为笑: '😂',
  抱拳: '✊',
  伤心: '😭',
  郁闷: '😔',
  捂脸: '🤦',
  开心: '😁',
  柴柴: '🐶',
  偷笑: '🤭',
  没问题: '😉',
  花花: '💐',
  咖啡: '☕',
  抱抱: '🤗',
  晚安: '😴',
  尴尬: '😬',
  拜托: '🙏',
  加油: '💪',
  OK: '👌',
  强: '👍',
  胜利: '✌️',
  握手: '🤝',
  亲亲: '😚',
  么么: '😘',
  哼: '😤',
};

interface Piece {
  source: string;
  shown: string;
}

/** Whether the offset is between the halves of a surrogate pair, or before a variation selector. */
const isInsideCharacter = (text: string, offset: number) =>
  /^[\uDC00-\uDFFF\uFE0F]/.test(text.slice(offset, offset + 1));

/** A text for text fields on phones, which cannot contain images: codes such as "[微笑]" become Unicode emoji. */
export class FoldedText {
  readonly shown: string;
  private readonly pieces: Piece[];

  constructor(readonly text: string) {
    this.pieces = splitSpecialText(text).map(({ kind, source, content }) => ({
      source,
      shown: kind === 'emoji' ? CHARACTERS[content]! : source,
    }));
    this.shown = this.pieces.map(it => it.shown).join('');
  }

  /** Converts an offset in `shown` to an offset in `text`. */
  toText = (offset: number) => this.convert(offset, 'shown', 'source');
  toShown = (offset: number) => this.convert(offset, 'source', 'shown');

  /** Returns the text and its caret position after the user has changed `this.shown` to `shown`. */
  edit(shown: string) {
    const shorter = Math.min(shown.length, this.shown.length);
    let start = 0;
    while (start < shorter && shown[start] === this.shown[start]) start++;
    if (isInsideCharacter(shown, start) || isInsideCharacter(this.shown, start)) start--;
    let rest = 0;
    while (rest < shorter - start && shown.at(-1 - rest) === this.shown.at(-1 - rest)) rest++;
    if (rest && isInsideCharacter(shown, shown.length - rest)) rest--;

    const before = this.text.slice(0, this.toText(start)) + shown.slice(start, shown.length - rest);
    return { text: before + this.text.slice(this.toText(this.shown.length - rest)), caret: before.length };
  }

  private convert(offset: number, from: keyof Piece, to: keyof Piece) {
    let rest = offset;
    let result = 0;
    for (const piece of this.pieces) {
      const isEmoji = piece.source !== piece.shown;
      // An offset inside of an emoji counts as its start.
      if (rest < piece[from].length) return result + (isEmoji ? 0 : rest);
      rest -= piece[from].length;
      result += piece[to].length;
    }
    return result;
  }
}
