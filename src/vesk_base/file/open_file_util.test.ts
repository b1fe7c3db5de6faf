/*
 * Checks which toast the user gets when a file cannot be opened, with spies in place of the viewer
 * and the toast.
 */
import { fileViewer } from '@/platform/storage/file_viewer';
import { ToastUtil } from '../utils/toast_util';

import { OpenFileUtil } from './open_file_util';

// The spies sit on shared objects: a toast spy left in place would carry its calls into the next
// test's exact comparison.
afterEach(() => jest.restoreAllMocks());

test.each([
  ['open failed: EACCES (Permission denied)', '请先开启存储权限'],
  ['The viewer has crashed', '打开文件失败'],
])('the error "%s" while opening a file shows the toast "%s"', async (error, text) => {
  jest.spyOn(fileViewer, 'open').mockRejectedValue(new Error(error));
  const toast = jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();
  await OpenFileUtil.openFile('a.pdf');
  expect(toast.mock.calls).toEqual([[text]]);
});

test('never opens an APK file', async () => {
  const open = jest.spyOn(fileViewer, 'open').mockResolvedValue('opened');
  const toast = jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();
  // The refusal comes before the viewer is called, and ignores the case of the extension.
  await OpenFileUtil.openFile('/documents/验房报告_7.APK');
  expect([open.mock.calls.length, toast.mock.calls.length]).toEqual([0, 1]);
});
