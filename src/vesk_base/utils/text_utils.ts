import { exact } from './money';

export class TextUtils {
  /** Formats a number with two decimals, never rounded up. */
  static formatNum(value: number): string {
    const text = String(exact(value));
    const end = text.indexOf('.') + 3;
    return end > 2 && end <= text.length ? text.slice(0, end) : value.toFixed(2);
  }

  /** Adds zero-width spaces, so that a text can wrap after each character. */
  static breakWord(text: string): string;
  static breakWord(text: string | null): string | null;
  static breakWord(text: string | null) {
    return text && [...text].map(it => `${it}\u200B`).join('');
  }

  /** Removes characters that reverse the reading direction: with them, "gpj.exe" can look like "exe.jpg". */
  static withoutBidiMarks(text: string) {
    return text.replace(/[\u202A-\u202E\u2066-\u2069]/g, '');
  }

  static getIntByStr(text: string | null): number | null {
    return text && /^[+-]?\d+$/.test(text) && Number.isSafeInteger(Number(text)) ? Number(text) : null;
  }
}
