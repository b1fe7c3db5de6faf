import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';

import { files } from '@/platform/storage/files';
import { VeskHttpFileService, VeskHttpGetResponse } from '@/vesk_base/file/vesk_http_file_service';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { AppUpdatePlugin } from '../app/app_update_plugin';
import { UpdateViewModel } from './update_view_model';

jest.mock('expo-keep-awake');

beforeEach(() => {
  jest.spyOn(ToastUtil, 'show').mockReturnValue();
  jest.spyOn(console, 'log').mockReturnValue();
  // jsdom does not have `URL.canParse`.
  URL.canParse = () => true;
});
afterEach(() => jest.restoreAllMocks());

test('keeps the screen on during a download, and no longer', async () => {
  const calls = () =>
    [activateKeepAwakeAsync, deactivateKeepAwake].map(it => jest.mocked(it).mock.calls.length);
  let breakOff = (_: Error) => {};
  jest
    .spyOn(VeskHttpFileService, 'get')
    .mockImplementation(() => new Promise((_, reject) => (breakOff = reject)));
  const update = new UpdateViewModel().update('https://a.test/new.apk');
  await new Promise(resolve => setTimeout(resolve));
  expect(calls()).toEqual([1, 0]);
  breakOff(new Error('The network is gone'));
  expect(await update).toBe(false);
  await new Promise(resolve => setTimeout(resolve));
  expect(calls()).toEqual([1, 1]);
});

test.each([
  ['https://cdn.test/new.apk', true],
  ['http://cdn.test/new.apk', false],
])('a package whose address redirects to %s is installed: %s', async (url, isInstalled) => {
  const install = jest.spyOn(AppUpdatePlugin, 'install').mockImplementation();
  jest.spyOn(files, 'size').mockResolvedValue(null);
  jest.spyOn(files, 'write').mockResolvedValue();
  const reply = new VeskHttpGetResponse(
    { url, status: 200, headers: new Headers(), body: null },
    new AbortController(),
  );
  jest.spyOn(VeskHttpFileService, 'get').mockResolvedValue(reply);
  expect(await new UpdateViewModel().update('https://a.test/new.apk')).toBe(isInstalled);
  expect(install).toHaveBeenCalledTimes(Number(isInstalled));
});
