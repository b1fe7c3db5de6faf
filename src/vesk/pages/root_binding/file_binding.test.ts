/*
 * Fires `OpenFileEvent` as a web page would and records which action follows: a toast, an opened
 * document, a video or a page. Each spy adds its name and main argument to `done`, so comparing
 * the whole list also shows that nothing else happened.
 */
import { OpenFileUtil } from '@/vesk_base/file/open_file_util';
import { VeskDownloadUtil } from '@/vesk_base/file/vesk_download_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { VeskIM } from '@/vesk_im/vesk_im';
import { OpenFileEvent } from '@/vesk_webview/event/web_events';
import { VeskWebView } from '@/vesk_webview/vesk_web_view';

import { FileBinding } from './file_binding';

const URL = 'http://a.test/files/7f.pdf?token=x';

let done: unknown[];
const note = (name: string) => (value: unknown) => void done.push(name, value);
const ask = async (file: Record<string, unknown>) => {
  VeskApplication.eventBus.fire(new OpenFileEvent(file));
  // Waits for a timer, so that the chain of promises behind a download can finish first.
  await new Promise(resolve => setTimeout(resolve));
};

const binding = new FileBinding();
beforeEach(() => {
  done = [];
  jest.spyOn(console, 'log').mockReturnValue();
  jest.spyOn(ToastUtil, 'show').mockImplementation(note('toast'));
  jest.spyOn(OpenFileUtil, 'openFile').mockImplementation(async path => note('open')(path));
  jest.spyOn(VeskIM.instance, 'enterVideoPreview').mockImplementation(note('video'));
  jest.spyOn(VeskWebView, 'enter').mockImplementation(async ({ url }) => (note('page')(url), null));
  // Only `URL` downloads successfully, and the path returned is the requested file name, which
  // lets the tests see the name the binding chose. Other addresses give null, a failed download.
  jest
    .spyOn(VeskDownloadUtil.instance, 'download')
    .mockImplementation(async (_, url, options) => (url === URL ? options!.fileName! : null));
  binding.start();
});
afterEach(() => {
  binding.dispose();
  jest.restoreAllMocks();
});

// The suffix from the address is added unless the name already ends in it, in either case:
// "报价单.html" becomes "报价单.html.pdf". Folders are dropped, and a name with nothing usable left,
// such as ".." or "a/", gives way to the one in the address.
test.each([
  [{ fileName: '报价单.pdf' }, '报价单.pdf'],
  [{ fileName: '报价单' }, '报价单.pdf'],
  [{ fileName: '报价单.PDF' }, '报价单.PDF'],
  [{ fileName: '1.2号楼报价单' }, '1.2号楼报价单.pdf'],
  [{ fileName: '报价单.html' }, '报价单.html.pdf'],
  [{ fileName: '../../etc/报价单.pdf' }, '报价单.pdf'],
  [{ fileName: '..\\报价单.pdf' }, '报价单.pdf'],
  [{ fileName: '..' }, '7f.pdf'],
  [{ fileName: 'a/' }, '7f.pdf'],
  [{}, '7f.pdf'],
])('a document that the web page describes with %j is saved and opened as %s', async (file, name) => {
  await ask({ ...file, fileUrl: URL });
  expect(done).toEqual(['open', name]);
});

// The first row has both addresses, and the panorama wins over the video.
test.each([
  [{ accessUrl: 'http://a.test/pano', fileUrl: 'http://a.test/a.mp4' }, ['page', 'http://a.test/pano']],
  [{ fileUrl: 'http://a.test/a.MP4' }, ['video', 'http://a.test/a.MP4']],
  [{ fileUrl: 'http://a.test/gone.PDF' }, ['toast', '打开文件失败,请重试~']],
  [{ fileUrl: 'http://a.test/a.exe' }, ['toast', '暂不支持打开该类型文件']],
  [{ fileUrl: 'http://a.test/pdf' }, ['toast', '暂不支持打开该类型文件']],
  [{}, ['toast', '暂不支持打开该类型文件']],
  [{ fileUrl: 7 }, []],
])('opening the file %j results in %j', async (file, expected) => {
  await ask(file);
  expect(done).toEqual(expected);
});
