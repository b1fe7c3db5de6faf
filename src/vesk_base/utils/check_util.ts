/** Recognises Chinese text and URLs in messages and comments. */
export class CheckUtil {
  static isContainsChinese(text: string) {
    return /[\u4E00-\u9FA5]/.test(text);
  }

  /** Whether the text contains full-width punctuation. */
  static isContainsDoubleChars(text: string) {
    return /[。；，：“”（）、？《》]/.test(text);
  }

  /** Adds "http://" to a URL that begins with "www.". */
  static urlString(text?: string | null) {
    if (!text) return '';
    return text.startsWith('www.') && text.length > 4 ? `http://${text}` : text;
  }

  static isUrl(text?: string | null) {
    return /^(https|http|ftp|rtsp|mms)?:\/\/\S/.test(CheckUtil.urlString(text));
  }
}
