/** Validation of form fields. */
export class RegExpUtils {
  /**
   * Eleven digits with nothing around or between them: a prefix from 13 to 19 and nine more.
   */
  static isValidPhone(text: string) {
    return /^(13|14|15|16|17|18|19)\d{9}$/.test(text);
  }

  /**
   * The whole text must match: '3-201' passes, but '3 201' fails for its space, and so does empty
   * text.
   */
  static isHouseAddressRegExp(text: string) {
    return /^[\u4E00-\u9FA5A-Za-z0-9\-_]+$/.test(text);
  }

  static isAddroomRegExp(text: string) {
    return /^[\u4E00-\u9FA5A-Za-z0-9_]+$/.test(text);
  }

  static isNameRegExp(text: string) {
    return /^[\u4E00-\u9FA5A-Za-z0-9\s]+$/.test(text);
  }

  /** Checks only the first character. */
  static isShopAddressRegExp(text: string) {
    return /^[\u0020-\u007E\u00A0-\u00BE\u2E80-\uA4CF\uF900-\uFAFF\uFE30-\uFE4F\uFF00-\uFFEF\u0080-\u009F\u2000-\u201F\r\n]/.test(
      text,
    );
  }
}
