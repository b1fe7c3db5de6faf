import { device } from '@/platform/device/device';
import { permissions } from '@/platform/device/permissions';
import { LogUtil } from '@/platform/log_util';
import { gallery } from '@/platform/media/gallery';
import { pickMedia, takePhoto } from '@/platform/media/media_picker';
import { files } from '@/platform/storage/files';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { showSheet } from '@/vesk_base/widgets/dialogs/popups';

import { SmartImVM } from '../smart_im_vm';
import { addPhoto } from './add_photo';

jest.mock('@/platform/media/media_picker', () => ({ pickMedia: jest.fn(), takePhoto: jest.fn() }));
jest.mock('@/vesk_base/widgets/dialogs/popups', () => ({ showSheet: jest.fn() }));
jest.mock('@/vesk_base/widgets/loading/under_loading', () => ({ underLoading: (work: unknown) => work }));

const [CAMERA, ALBUM] = [0, 1];

test.each([
  ['saves a new photo to the gallery and sends it', CAMERA, '', ['saved /shot.jpg', 'sent /shot.jpg']],
  ['sends a new photo also when the gallery is full', CAMERA, 'gallery', ['sent /shot.jpg']],
  ['sends nothing when the user closes the camera', CAMERA, 'shot', []],
  [
    'asks for the permission when the camera is refused',
    CAMERA,
    'camera',
    ['请到设置中开启摄像头权限', '请授予相应权限'],
  ],
  ['sends a photo from the album', ALBUM, '', ['sent /old.jpg']],
  [
    'asks for the permission when the album is refused',
    ALBUM,
    'photos',
    ['请到设置中开启相册权限', '请授予相应权限'],
  ],
])('%s', async (_, source, failing, expected) => {
  const seen: string[] = [];
  const model = new SmartImVM();
  jest.replaceProperty(device, 'osType', 'ios');
  jest.mocked(showSheet).mockResolvedValue(source);
  jest.mocked(takePhoto).mockResolvedValue(failing === 'shot' ? null : '/shot.jpg');
  jest.mocked(pickMedia).mockResolvedValue(['/old.jpg']);
  jest.spyOn(permissions, 'request').mockImplementation(async it => it !== failing);
  jest.spyOn(files, 'addressOf').mockImplementation(async path => path);
  jest.spyOn(LogUtil, 'e').mockImplementation();
  jest.spyOn(ToastUtil, 'show').mockImplementation(text => void seen.push(text!));
  jest.spyOn(model, 'uploadImg').mockImplementation(async path => void seen.push(`sent ${path}`));
  jest.spyOn(gallery, 'save').mockImplementation(async filePath => {
    if (failing === 'gallery') throw new Error('No room');
    seen.push(`saved ${filePath}`);
    return { isSuccess: true, filePath };
  });

  await addPhoto(model);
  expect(seen).toEqual(expected);
});
