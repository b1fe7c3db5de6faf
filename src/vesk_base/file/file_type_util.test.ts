/*
 * Checks the extension lookups by passing the static functions to `map` unbound, which works
 * because they use only their first argument and never `this`.
 */
import { R } from '../res/r';
import { FileTypeUtil } from './file_type_util';

test('finds the type of an extension in upper or lower case, but its icon only in lower case', () => {
  expect(['dwg', 'PDF', 'rar'].map(FileTypeUtil.getFileIcon)).toEqual([
    R.libAssetsImIcFileMessagesCad,
    R.libAssetsImIcFileMessagesUnknown,
    R.libAssetsImIcFileMessagesUnknown,
  ]);
  expect([FileTypeUtil.isDocType('pDf'), FileTypeUtil.isImageType('gif')]).toEqual([true, false]);
  expect(['a/b.tar.GZ', 'name'].map(FileTypeUtil.getFileSuffixByUrl)).toEqual(['GZ', 'name']);
});
