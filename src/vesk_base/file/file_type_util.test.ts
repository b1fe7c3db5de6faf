import { R } from '../res/r';
import { FileTypeUtil } from './file_type_util';

test('finds types in upper and lower case, icons in lower case only', () => {
  expect(['dwg', 'PDF', 'rar'].map(FileTypeUtil.getFileIcon)).toEqual([
    R.libAssetsImIcFileMessagesCad,
    R.libAssetsImIcFileMessagesUnknown,
    R.libAssetsImIcFileMessagesUnknown,
  ]);
  expect([FileTypeUtil.isDocType('pDf'), FileTypeUtil.isImageType('gif')]).toEqual([true, false]);
  expect(['a/b.tar.GZ', 'name'].map(FileTypeUtil.getFileSuffixByUrl)).toEqual(['GZ', 'name']);
});
