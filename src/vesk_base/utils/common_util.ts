export class CommonUtil {
  /** A counter in few characters: 12345 is "1.2w". */
  static transCommentNum(count: number | null) {
    if (count === null) return '0';
    if (count < 10000) return String(count);
    return `${(count / 10000).toFixed(1).replace(/\.0$/, '')}w`;
  }
}
