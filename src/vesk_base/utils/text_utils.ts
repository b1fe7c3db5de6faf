export class TextUtils {
  /** Two decimals, never rounded up. */
  static formatNum(value: number): string {
    const text = String(value);
    const end = text.indexOf('.') + 3;
    return end > 2 && end <= text.length ? text.slice(0, end) : value.toFixed(2);
  }

  /** Lets a text break after each character. */
  static breakWord(text: string): string;
  static breakWord(text: string | null): string | null;
  static breakWord(text: string | null) {
    return text && [...text].map(it => `${it}\u200B`).join('');
  }

  static getIntByStr(text: string | null): number | null {
    return text && /^[+-]?\d+$/.test(text) && Number.isSafeInteger(Number(text)) ? Number(text) : null;
  }
}
