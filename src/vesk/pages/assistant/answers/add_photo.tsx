import { LogUtil } from '@/platform/log_util';
import { pickMedia, takePhoto } from '@/platform/media/media_picker';
import { PermissionGroup, PermissionUtil } from '@/vesk_base/utils/permission_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { BottomSheetDialog } from '@/vesk_base/widgets/bottom_sheet_dialog';
import { showSheet } from '@/vesk_base/widgets/popups';
import { underLoading } from '@/vesk_base/widgets/under_loading';

import type { SmartImVM } from '../smart_im_vm';

const SOURCES = [
  { title: '拍照', permission: PermissionGroup.camera, pick: takePhoto },
  {
    title: '从相册选择',
    permission: PermissionGroup.photos,
    pick: async () => (await pickMedia('images'))[0],
  },
];

/** Adds one photo from the camera or the album to the needs. */
export async function addPhoto(model: SmartImVM) {
  const index = await showSheet<number>(close => (
    <BottomSheetDialog items={SOURCES.map(it => it.title)} onTap={close} />
  ));
  const source = SOURCES[index ?? -1];
  if (!source) return;
  if (!(await PermissionUtil.requestGroup([source.permission, PermissionGroup.storage])))
    return ToastUtil.show('请授予相应权限');
  try {
    const path = await source.pick();
    if (path) await underLoading(model.uploadImg(path));
  } catch (error) {
    LogUtil.e(error);
    ToastUtil.showNegativeToast('图片上传失败');
  }
}
