import { device } from '@/platform/device/device';
import { LogUtil } from '@/platform/log_util';
import { pickDocuments, pickMediaFiles } from '@/platform/media/media_picker';
import { files } from '@/platform/storage/files';
import { VeskFileUtil } from '@/vesk_base/file/vesk_file_util';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { PermissionGroup, PermissionUtil } from '@/vesk_base/utils/permission_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskLoading } from '@/vesk_base/widgets/loading/vesk_loading';

import { MessageSendingStatusEntity as Picked } from '../../entity/chat/message_sending_status_entity';

const MAX_PICTURES = 5;
const ALBUM = [PermissionGroup.storage, PermissionGroup.photos];

const DOCUMENT_TYPES = [
  'application/pdf',
  'application/vnd.ms-powerpoint',
  'application/vnd.openxmlformats-officedocument.presentationml.presentation',
  'application/msword',
  'application/vnd.openxmlformats-officedocument.wordprocessingml.document',
  'application/vnd.ms-excel',
  'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
  'text/plain',
  'text/csv',
  'text/comma-separated-values',
];

/**
 * Shows a loading overlay. A phone's picker may close long before a file has been downloaded from the cloud and copied,
 * which fails if the storage is full.
 */
async function whileFetching<T>(files: Promise<T[]>, hintText?: string): Promise<T[]> {
  try {
    return await (device.osType ? files.finally(VeskLoading.show({ hintText })) : files);
  } catch (error) {
    LogUtil.v(error, { tag: 'VeskIM' });
    ToastUtil.showNegativeToast('无法读取所选文件');
    return [];
  }
}

/** Lets the user pick files to send. If a permission is denied, the user has read why, and the result is empty. */
export class SelectFilesUtil {
  static async sendImImgOfSelectImg({ maxAssets = MAX_PICTURES } = {}): Promise<Picked[]> {
    if (!(await PermissionUtil.requestGroup(ALBUM))) return [];
    const onExcess = () => ToastUtil.show(`最多只能选择${maxAssets}张图片`);
    const pictures = await whileFetching(pickMediaFiles('images', { limit: maxAssets, onExcess }));
    return Promise.all(
      pictures.map(async ({ path, width, height }) =>
        Picked.image({ filePath: path, width, height, fileSize: await files.size(path) }),
      ),
    );
  }

  /** The videos' size and duration are read when they are sent. */
  static async sendImOfSelectVideo(): Promise<Picked[]> {
    if (!(await PermissionUtil.requestGroup(ALBUM))) return [];
    const videos = await whileFetching(pickMediaFiles('videos'), '获取视频中...');
    return videos.map(({ path, width, height }) => Picked.video({ filePath: path, width, height }));
  }

  static async camera(): Promise<Picked | null> {
    const wanted = [PermissionGroup.camera, PermissionGroup.microphone, ...ALBUM];
    if (!(await PermissionUtil.requestGroup(wanted))) return null;
    const shot = await NavigatorUtils.push('/im/camera', { transition: 'inFromBottom' });
    const filePath = shot?.KEY_PHOTO_PATH ?? shot?.KEY_VIDEO_PATH;
    if (!shot || !filePath) return null;
    const known = {
      filePath,
      // The camera page returns the width as "KEY_HEIGHT", and the height as "KEY_WIDTH".
      width: Math.trunc(Number(shot.KEY_HEIGHT)),
      height: Math.trunc(Number(shot.KEY_WIDTH)),
      fileSize: await files.size(filePath),
    };
    return shot.KEY_PHOTO_PATH
      ? Picked.image(known)
      : Picked.video({ ...known, duration: Number(shot.KEY_DURATION) });
  }

  static async sendImOfSelectVFile(): Promise<Picked[]> {
    if (!(await PermissionUtil.storage())) return [];
    const paths =
      device.osType === 'ios'
        ? await NavigatorUtils.push('/im/chatIosFilePicker')
        : await whileFetching(pickDocuments(DOCUMENT_TYPES));
    return Promise.all(
      (paths ?? []).map(async filePath =>
        Picked.file({
          filePath,
          fileName: VeskFileUtil.getFileNameOfPath(filePath),
          fileSize: await files.size(filePath),
        }),
      ),
    );
  }
}
