/*
 * Tests `VeskDownloadUtil` with a faked `downloadFileStream`, so that progress, files and failures
 * arrive as each test scripts them. Results are observed in two ways: through the promise that
 * `download` returns, and through the entries that the shared notifier publishes. Nothing here
 * resets the notifier, so the test without permission uses a mark of its own, "8".
 */
import { PermissionUtil } from '../utils/permission_util';
import { ToastUtil } from '../utils/toast_util';
import { DownloadProgressChangedNotifier } from '../view_model/download_progress_changed_notifier';
import { VeskDownloadUtil } from './vesk_download_util';
import { VeskFileUtil } from './vesk_file_util';
import type { FileEvent } from './vesk_web_helper';

const URL = 'http://host/dir/a.pdf?x=1';
const notifier = DownloadProgressChangedNotifier.instance;
const download = (markId: string, options?: object) =>
  VeskDownloadUtil.instance.download(markId, URL, options);

/** Fakes a download that reports `events`, and then succeeds or fails as `end` does. */
function fakeDownload(events: FileEvent[], end: Promise<void> = Promise.resolve()) {
  const seen: unknown[] = [];
  // Drops the leading `markId`, which leaves path, progress and status.
  notifier.addListener(() => seen.push(Object.values(notifier.of('7')!).slice(1)));
  const stream = jest.spyOn(VeskFileUtil, 'downloadFileStream').mockImplementation(async (...args) => {
    // The sixth argument is the `onEvent` callback. All events are delivered before `end` settles,
    // so a failure follows the progress.
    events.forEach(args[5]);
    await end;
  });
  return { seen, stream };
}

const file = (path: string) => ({ file: { path, validTill: 0 } });

test('publishes the progress, returns the expired cached file and publishes the fresh one after it', async () => {
  const { seen, stream } = fakeDownload([{ progress: 0.5 }, file('/old'), file('/new')]);
  // The promise is settled by the first file; the second one reaches only the notifier's
  // listeners.
  expect(await download('7', { dirName: '文件', groupId: '1' })).toBe('/old');
  expect(seen).toEqual([
    [URL, 0.5, 'downloading'],
    ['/old', 1, 'downloaded'],
    ['/new', 1, 'downloaded'],
  ]);
  // The group's ID enters the path as its MD5 hash, here that of "1".
  const folder = '群沟通/文件/c4ca4238a0b923820dcc509a6f75849b';
  expect(stream.mock.lastCall!.slice(0, 5)).toEqual([URL, 'pdf', true, folder, 'a.pdf']);
});

test('returns null and publishes the status "downloadFailed" after a failure', async () => {
  const { seen } = fakeDownload([{ progress: 0.5 }], Promise.reject(new Error('404')));
  expect(await download('7')).toBeNull();
  // Without a file, the URL takes the place of the path.
  expect(seen.at(-1)).toEqual([URL, 0, 'downloadFailed']);
});

test('downloads nothing without the storage permission, and shows a toast', async () => {
  const { stream } = fakeDownload([]);
  // Spying again on a spied method returns the same spy, which may still hold calls of earlier
  // tests.
  stream.mockClear();
  jest.spyOn(PermissionUtil, 'storage').mockResolvedValue(false);
  const toast = jest.spyOn(ToastUtil, 'show').mockReturnValue();
  expect(await download('8')).toBeNull();
  expect(toast).toHaveBeenCalledWith('请打开存储权限');
  expect(stream).not.toHaveBeenCalled();
  expect(notifier.of('8')).toBeUndefined();
});
