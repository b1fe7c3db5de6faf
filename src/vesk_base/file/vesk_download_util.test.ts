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

/** Plays a download that brings these events and ends, well or badly. */
function play(events: FileEvent[], end: Promise<void> = Promise.resolve()) {
  const seen: unknown[] = [];
  notifier.addListener(() => seen.push(Object.values(notifier.of('7')!).slice(1)));
  const stream = jest.spyOn(VeskFileUtil, 'downloadFileStream').mockImplementation(async (...args) => {
    events.forEach(args[5]);
    await end;
  });
  return { seen, stream };
}

const file = (path: string) => ({ file: { path, validTill: 0 } });

test('a download shows how far it is; the first file is the answer, a fresher one follows', async () => {
  const { seen, stream } = play([{ progress: 0.5 }, file('/old'), file('/new')]);
  expect(await download('7', { dirName: '文件', groupId: '1' })).toBe('/old');
  expect(seen).toEqual([
    [URL, 0.5, 'downloading'],
    ['/old', 1, 'downloaded'],
    ['/new', 1, 'downloaded'],
  ]);
  const folder = '群沟通/文件/c4ca4238a0b923820dcc509a6f75849b';
  expect(stream.mock.lastCall!.slice(0, 5)).toEqual([URL, 'pdf', true, folder, 'a.pdf']);
});

test('a failure is no path and shows', async () => {
  const { seen } = play([{ progress: 0.5 }], Promise.reject(new Error('404')));
  expect(await download('7')).toBeNull();
  expect(seen.at(-1)).toEqual([URL, 0, 'downloadFailed']);
});

test('without leave to store files nothing happens', async () => {
  const { stream } = play([]);
  stream.mockClear();
  jest.spyOn(PermissionUtil, 'storage').mockResolvedValue(false);
  const toast = jest.spyOn(ToastUtil, 'show').mockReturnValue();
  expect(await download('8')).toBeNull();
  expect(toast).toHaveBeenCalledWith('请打开存储权限');
  expect(stream).not.toHaveBeenCalled();
  expect(notifier.of('8')).toBeUndefined();
});
