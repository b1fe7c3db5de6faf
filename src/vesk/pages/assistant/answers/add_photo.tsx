import { device } from '@/platform/device/device';
import { LogUtil } from '@/platform/log_util';
import { gallery } from '@/platform/media/gallery';
import { pickMedia, takePhoto } from '@/platform/media/media_picker';
import { files } from '@/platform/storage/files';
import { PermissionGroup, PermissionUtil } from '@/vesk_base/utils/permission_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { BottomSheetDialog } from '@/vesk_base/widgets/dialogs/bottom_sheet_dialog';
import { showSheet } from '@/vesk_base/widgets/dialogs/popups';
import { underLoading } from '@/vesk_base/widgets/loading/under_loading';
import { VeskLoading } from '@/vesk_base/widgets/loading/vesk_loading';

import type { SmartImVM } from '../smart_im_vm';

/** On a phone, also saves the photo to the user's gallery; if that fails, the upload goes on. */
async function shoot() {
  const path = await takePhoto({ quality: 0.8 });
  if (path && device.osType) await gallery.save(await files.addressOf(path)).catch(error => LogUtil.e(error));
  return path;
}

const SOURCES = [
  { title: '拍照', permission: PermissionGroup.camera, pick: shoot },
  {
    title: '从相册选择',
    permission: PermissionGroup.photos,
    pick: async () => (await pickMedia('images'))[0],
  },
];

/** Adds one photo from the camera or the album to the user's requirements. */
export async function addPhoto(model: SmartImVM) {
  const index = await showSheet<number>(close => (
    <BottomSheetDialog items={SOURCES.map(it => it.title)} onTap={close} />
  ));
  const source = SOURCES[index ?? -1];
  if (!source) return;
  if (!(await PermissionUtil.requestGroup([source.permission, PermissionGroup.storage])))
    return ToastUtil.show('请授予相应权限');
  try {
    const picked = source.pick();
    // Shows a loading overlay, since iOS closes its picker long before a photo has been downloaded from the cloud.
    const path = await (device.osType ? VeskLoading.during(picked) : picked);
    if (path) await underLoading(model.uploadImg(path));
  } catch (error) {
    LogUtil.e(error);
    ToastUtil.showNegativeToast('图片上传失败');
  }
}
