import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';

import { VeskHttpFileService } from '@/vesk_base/file/vesk_http_file_service';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { UpdateViewModel } from './update_view_model';

jest.mock('expo-keep-awake');

test('the phone does not lock itself while its user only waits for a new version', async () => {
  jest.spyOn(ToastUtil, 'show').mockReturnValue();
  jest.spyOn(console, 'log').mockReturnValue();
  // The test's browser is older than those that the app runs in.
  URL.canParse = () => true;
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
