/** Tells what kind of text stands in messages and comments. */
export class CheckUtil {
  static isContainsChinese(text: string) {
    return /[\u4E00-\u9FA5]/.test(text);
  }

  /** Whether the text holds punctuation of full width. */
  static isContainsDoubleChars(text: string) {
    return /[。；，：“”（）、？《》]/.test(text);
  }

  /** Completes an address that begins with "www.". */
  static urlString(text?: string | null) {
    if (!text) return '';
    return text.startsWith('www.') && text.length > 4 ? `http://${text}` : text;
  }

  static isUrl(text?: string | null) {
    return /^(https|http|ftp|rtsp|mms)?:\/\/\S/.test(CheckUtil.urlString(text));
  }
}
