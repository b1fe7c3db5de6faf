import { fileViewer } from '@/platform/storage/file_viewer';
import { ToastUtil } from '../utils/toast_util';

import { OpenFileUtil } from './open_file_util';

afterEach(() => jest.restoreAllMocks());

test.each([
  ['open failed: EACCES (Permission denied)', '请先开启存储权限'],
  ['The viewer has crashed', '打开文件失败'],
])('a file that fails to open with "%s"', async (error, text) => {
  jest.spyOn(fileViewer, 'open').mockRejectedValue(new Error(error));
  const toast = jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();
  await OpenFileUtil.openFile('a.pdf');
  expect(toast.mock.calls).toEqual([[text]]);
});
