/*
 * Runs uploads from end to end against a sandbox server and an in-memory disk, then compares the
 * returned entities, the toasts and the requests that arrived. Failures come from two sides: the
 * sandbox is told to spoil replies, and the media tools are mocked to reject. Each test relies on
 * the files and the sign-in that `beforeEach` sets up.
 */
import axios from 'axios';

import { mediaTools } from '@/platform/media/media_tools';
import { browserFiles, disk } from '@/platform/storage/testing_disk';

import { withSandbox } from '../../../sandbox/testing';
import { CustomMessageFileStatus } from '../entity/custom_message_file_entity';
import { ToastUtil } from '../utils/toast_util';
import { VeskFileUploadType, VeskUploaderUtil } from './vesk_uploader_util';

const { success, failed } = CustomMessageFileStatus;
const sandbox = withSandbox();
let toasts: jest.SpyInstance;

beforeEach(async () => {
  Object.defineProperty(navigator, 'storage', { value: browserFiles, configurable: true });
  for (const name of ['a.b.pdf', 'c.mp4', 'report']) disk.set(`/${name}`, `content of ${name}`);
  // `spyOn` returns a spy that is still in place together with its calls, so the reset keeps
  // earlier toasts out of this test.
  toasts = jest.spyOn(ToastUtil, 'show').mockReset();
  await sandbox.signIn('anna');
});

const stored = async (url: string) => (await axios.get<string>(url)).data;
const posts = async () => (await sandbox.requests('/storage/')).filter(it => it.method === 'POST').length;

test('uploads files under new names, and continues after a missing file', async () => {
  const paths = ['/a.b.pdf', '/gone.pdf', '/c.mp4'];
  const entities = await VeskUploaderUtil.uploadFiles(paths, VeskFileUploadType.NORMAL, { uuid: '7' });
  expect(entities.map(it => [it.fileStatus, it.fileName, it.uuid])).toEqual([
    [success, 'a.b.pdf', '7'],
    [failed, null, '7'],
    [success, 'c.mp4', '7'],
  ]);
  expect(toasts.mock.calls).toEqual([['上传失败']]);
  expect(entities[0]).toMatchObject({ fileSize: 18, localPath: '/a.b.pdf' });
  // 23 digits are the 13 of the current milliseconds plus 10 random ones. Only the text after the
  // last dot survives from `a.b.pdf`.
  expect(entities[0]!.fileUrl).toMatch(/\/user\/\d{23}\.pdf$/);
  expect(await stored(entities[0]!.fileUrl!)).toBe('content of a.b.pdf');
  // Credentials are requested once per path and before the file is touched, so the missing file
  // counts too.
  expect(await sandbox.requests('/oss/policy')).toHaveLength(3);
});

// The last column counts the POST requests. A name without a dot ends the upload before any is
// sent, and a refusal by the storage is not retried.
test.each([
  ['without an extension', '/report', {}, '请上传正确格式文件', 0],
  ['refused by the storage', '/a.b.pdf', { path: '/storage/', status: 403 }, '上传失败', 1],
  [
    'whose upload a gateway answers with a web page',
    '/a.b.pdf',
    { path: '/storage/', status: 200, body: '<html>' },
    '上传失败',
    1,
  ],
])('the upload of a file %s fails with a toast', async (_, path, fault, toast, sent) => {
  await sandbox.spoil({ path: '-', ...fault });
  const { fileStatus, fileUrl } = await VeskUploaderUtil.sendFileOfFile(path, '7');
  expect([fileStatus, fileUrl]).toEqual([failed, null]);
  expect(toasts.mock.calls).toEqual([[toast]]);
  expect(await posts()).toBe(sent);
});

test("sends nothing without upload credentials, and shows the server's reason", async () => {
  const negative = jest.spyOn(ToastUtil, 'showNegativeToast').mockReturnValue();
  await sandbox.spoil({ path: '/api/oss/*', status: 200, body: '{"code":0,"message":"空间已满"}' });
  expect((await VeskUploaderUtil.sendFileOfFile('/a.b.pdf', '7')).fileStatus).toBe(failed);
  expect(negative).toHaveBeenCalledWith('空间已满');
  expect(await posts()).toBe(0);
});

test('uploads a compressed video with a thumbnail, or just the original where these fail', async () => {
  const small = { path: '/small.mp4', width: 1, height: 1, fileSize: 5, duration: 1 };
  disk.set('/small.mp4', 'small');
  // The queued results are used in order: the first upload gets the small video, the second a
  // rejection and so the original path.
  jest.spyOn(mediaTools, 'compressVideo').mockResolvedValueOnce(small).mockRejectedValueOnce(new Error());
  jest
    .spyOn(mediaTools, 'takeFirstFrame')
    .mockImplementationOnce(async (_, target) => {
      disk.set('/cache', null);
      disk.set(target, 'picture');
    })
    .mockRejectedValueOnce(new Error());

  const first = await VeskUploaderUtil.sendFileOfVideo('/c.mp4', '7');
  expect(first).toMatchObject({ fileName: 'c.mp4', fileSize: 5, localPath: '/small.mp4' });
  expect(await stored(first.fileUrl!)).toBe('small');
  expect(await stored(first.videoThumbnailUrl!)).toBe('picture');

  const second = await VeskUploaderUtil.sendFileOfVideo('/c.mp4', '7');
  // 16 is the length of `content of c.mp4`, which shows that the original was sent.
  expect(second).toMatchObject({ fileStatus: success, fileSize: 16, videoThumbnailUrl: null });
});

test('renews upload credentials that have expired while the video was compressed', async () => {
  const later = Date.now() + 600_000;
  jest.spyOn(mediaTools, 'takeFirstFrame').mockRejectedValueOnce(new Error());
  jest.spyOn(mediaTools, 'compressVideo').mockImplementationOnce(async () => {
    // Server and app must agree on the new time. Ten minutes exceed the 60 seconds after which
    // `send` renews the credentials, and the error below makes it send the original video.
    await sandbox.call('clock', { time: later });
    jest.spyOn(Date, 'now').mockReturnValue(later);
    throw new Error();
  });
  const { fileUrl } = await VeskUploaderUtil.sendFileOfVideo('/c.mp4', '7');
  jest.restoreAllMocks();
  expect(await stored(fileUrl!)).toBe('content of c.mp4');
});
