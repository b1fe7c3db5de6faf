import { writeFileSync } from 'node:fs';

import * as ImagePicker from 'expo-image-picker';
import * as KeepAwake from 'expo-keep-awake';

import { DigitalHomeRoomEntity } from '@/vesk/entity/houses/room_entity';
import { DigitalImageUploadUtil } from '@/vesk/pages/houses/rooms/digital_image_upload_util';
import { UploadFileOssEntity } from '@/vesk_base/entity/upload_file_oss_entity';
import { VeskFileUploadType, VeskUploaderUtil } from '@/vesk_base/file/vesk_uploader_util';
import { Response } from '@/wexa_http/response';

import { followAppState } from './app_state';
import { home } from './disk';
import { until } from './until';

test('retries an upload that was cut off in the background when the app returns to the foreground', async () => {
  const path = `${home}/plan.pdf`;
  writeFileSync(path, 'plan');
  const oss = Object.assign(new UploadFileOssEntity(), { host: 'http://storage', ossUrl: 'http://files/' });
  jest.spyOn(VeskUploaderUtil, 'getUploadImgInfo').mockResolvedValue(oss);
  const show = followAppState();
  show('active');
  const send = jest.spyOn(VeskUploaderUtil, 'uploadImgToAli').mockImplementationOnce(async () => {
    show('background');
    return new Response();
  });
  send.mockResolvedValue(new Response({ success: true, statusCode: 200 }));

  const uploaded = VeskUploaderUtil.uploadFiles([path], VeskFileUploadType.NORMAL);
  await new Promise(resolve => setTimeout(resolve, 50));
  expect(send).toHaveBeenCalledTimes(1);
  show('active');
  expect((await uploaded)[0]!.fileUrl).toMatch(/^http:\/\/files\//);

  send.mockResolvedValue(new Response());
  expect((await VeskUploaderUtil.uploadFiles([path], VeskFileUploadType.NORMAL))[0]!.fileUrl).toBeNull();
});

test('shows that photos are loading while the system downloads them from iCloud', async () => {
  let arrive: ((photos: ImagePicker.ImagePickerResult) => void) | undefined;
  const fetching = new Promise<ImagePicker.ImagePickerResult>(resolve => (arrive = resolve));
  const choose = jest.spyOn(ImagePicker, 'launchImageLibraryAsync').mockReturnValue(fetching);
  const onWait = jest.fn();
  const add = jest.fn();
  const adding = DigitalImageUploadUtil.sendImImgOfSelectImg(new DigitalHomeRoomEntity(), { onWait, add });
  await until(() => choose.mock.calls.length, 'the picker');
  expect(onWait).toHaveBeenCalledTimes(1);
  arrive!({ canceled: true, assets: null });
  await adding;
  expect([add.mock.calls.length, onWait.mock.calls.length]).toEqual([0, 1]);
});

test('keeps the screen awake during an upload, which the lock screen would cut off', async () => {
  const path = `${home}/video.pdf`;
  writeFileSync(path, 'video');
  const oss = Object.assign(new UploadFileOssEntity(), { host: 'http://storage', ossUrl: 'http://files/' });
  jest.spyOn(VeskUploaderUtil, 'getUploadImgInfo').mockResolvedValue(oss);
  const holds = new Set<string>();
  jest.spyOn(KeepAwake, 'activateKeepAwakeAsync').mockImplementation(async (tag = '') => void holds.add(tag));
  jest.spyOn(KeepAwake, 'deactivateKeepAwake').mockImplementation(async (tag = '') => void holds.delete(tag));
  jest.spyOn(VeskUploaderUtil, 'uploadImgToAli').mockImplementation(async () => {
    expect(holds.size).toBe(1);
    return new Response({ success: true, statusCode: 200 });
  });
  expect((await VeskUploaderUtil.uploadFiles([path], VeskFileUploadType.NORMAL))[0]!.fileUrl).not.toBeNull();
  await until(() => !holds.size, 'the screen to sleep');
});
