import { exact } from './money';

export class TextUtils {
  /** Two decimals, never rounded up. */
  static formatNum(value: number): string {
    const text = String(exact(value));
    const end = text.indexOf('.') + 3;
    return end > 2 && end <= text.length ? text.slice(0, end) : value.toFixed(2);
  }

  /** Lets a text break after each character. */
  static breakWord(text: string): string;
  static breakWord(text: string | null): string | null;
  static breakWord(text: string | null) {
    return text && [...text].map(it => `${it}\u200B`).join('');
  }

  /** Without the characters that turn the reading direction: they let "gpj.exe" look like "exe.jpg". */
  static withoutTurns(text: string) {
    return text.replace(/[\u202A-\u202E\u2066-\u2069]/g, '');
  }

  static getIntByStr(text: string | null): number | null {
    return text && /^[+-]?\d+$/.test(text) && Number.isSafeInteger(Number(text)) ? Number(text) : null;
  }
}
