/*
 * Classifies files by their extension alone, without looking at the content. The type checks
 * convert the suffix to upper case before they search their lists, whereas the icon map is
 * searched with the suffix as given. Both expect it without the dot, as `getFileSuffixByUrl`
 * returns it.
 */
import { R } from '../res/r';

const ICONS = new Map(
  (
    [
      [['ppt', 'pptx'], R.libAssetsImIcFileMessagesPpt],
      [['docx', 'doc', 'dot', 'dotx', 'wps'], R.libAssetsImIcFileMessagesWord],
      [['xlsx', 'xls', 'xlt', 'xlsm'], R.libAssetsImIcFileMessagesExcel],
      [['txt'], R.libAssetsImIcFileMessagesTxt],
      [['pdf'], R.libAssetsImIcFileMessagesPdf],
      [['zip'], R.libAssetsImIcFileMessagesZip],
      [['dwg'], R.libAssetsImIcFileMessagesCad],
    ] as const
  ).flatMap(([suffixes, icon]) => suffixes.map(it => [it as string, icon] as const)),
);

/** File types by extension, in upper or lower case. */
export class FileTypeUtil {
  /**
   * Entries must be in upper case, since the suffix is converted before the comparison.
   */
  static readonly imageTypes = ['PNG', 'JPG', 'JPEG'];
  static readonly docTypes = ['DOC', 'DOCX', 'XLS', 'XLSX', 'PPT', 'PPTX', 'PDF'];
  static readonly videoTypes = ['AVI', 'MPEG', 'MPG', 'MKV', 'DAT', 'WMV', 'MOV', 'MP4'];

  static isImageType = (suffix: string) => FileTypeUtil.imageTypes.includes(suffix.toUpperCase());
  static isDocType = (suffix: string) => FileTypeUtil.docTypes.includes(suffix.toUpperCase());
  static isVideoType = (suffix: string) => FileTypeUtil.videoTypes.includes(suffix.toUpperCase());

  /**
   * Without a dot, `lastIndexOf` gives -1 and the slice starts at 0, so "name" comes back whole.
   */
  static getFileSuffixByUrl = (url: string) => url.slice(url.lastIndexOf('.') + 1);

  /** Recognises lower-case extensions only. */
  static getFileIcon = (suffix: string) => ICONS.get(suffix) ?? R.libAssetsImIcFileMessagesUnknown;
}
