import { device } from '@/platform/device/device';
import { LogUtil } from '@/platform/log_util';
import { pickMedia, takePhoto } from '@/platform/media/media_picker';
import { VeskFileUploadType, VeskUploaderUtil } from '@/vesk_base/file/vesk_uploader_util';
import { PermissionGroup, PermissionUtil } from '@/vesk_base/utils/permission_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { askToConfirm } from '@/vesk_base/widgets/dialogs/ask_to_confirm';

import type { DigitalHomeRoomEntity } from '../../../entity/houses/room_entity';

const MOST_PICKED = 5;
const tellLimit = () => ToastUtil.show(`最多只能选择${MOST_PICKED}张图片`);

interface Steps {
  /** Called when an upload may begin, to show a spinner. */
  onWait: () => void;
  /** Adds the uploaded photos to the room. Gets a copy of the room that holds only these photos. */
  add: (withNewPhotos: DigitalHomeRoomEntity) => Promise<unknown>;
}

/** Picks or takes photos for a room and uploads them. */
export class DigitalImageUploadUtil {
  static sendImImgOfSelectImg = (room: DigitalHomeRoomEntity, steps: Steps) =>
    upload(room, steps, PermissionGroup.photos, () =>
      pickMedia('images', { limit: MOST_PICKED, onExcess: tellLimit }),
    );

  static sendImgOfCamera = (room: DigitalHomeRoomEntity, steps: Steps) =>
    upload(room, steps, PermissionGroup.camera, async () => {
      const path = await takePhoto();
      return path ? [path] : [];
    });
}

async function upload(
  room: DigitalHomeRoomEntity,
  { onWait, add }: Steps,
  permission: PermissionGroup,
  pick: () => Promise<string[]>,
) {
  try {
    if (!(await PermissionUtil.requestGroup([PermissionGroup.storage, permission]))) return;
    // A phone's picker may close long before the photos are downloaded from the cloud, so the spinner has to show now.
    // A browser may never report that its picker was cancelled.
    const isPhone = !!device.osType;
    if (isPhone) onWait();
    let paths = await pick();
    if (!isPhone && paths.length) onWait();
    while (paths.length) {
      const files = await VeskUploaderUtil.uploadFiles(paths, VeskFileUploadType.IMAGE);
      // Failed uploads have no URL.
      const urls = files.flatMap(it => it.fileUrl ?? []);
      if (urls.length) await add(room.withPhotos(urls));
      paths = paths.filter((_, at) => !files[at]!.fileUrl);
      // `mustAnswer`: a photo taken here exists nowhere else, so the back button must not close the question.
      const title = `${paths.length}张照片上传失败`;
      const question = { title, determine: '重试', mustAnswer: true, outlastsPages: true };
      if (paths.length && !(await askToConfirm(question))) return;
    }
  } catch (error) {
    LogUtil.e(error);
    ToastUtil.showNegativeToast('图片上传失败');
  }
}
