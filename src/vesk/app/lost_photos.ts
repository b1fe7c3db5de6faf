import { LogUtil } from '@/platform/log_util';
import { gallery } from '@/platform/media/gallery';
import { takeLostPhotos } from '@/platform/media/media_picker';
import { files } from '@/platform/storage/files';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

/**
 * Saves photos to the album that the user took while Android had killed the app in the background. The page that asked
 * for the photo is gone, but every such page can also choose from the album.
 */
export async function saveLostPhotos() {
  try {
    for (const path of await takeLostPhotos()) {
      const { isSuccess } = await gallery.save(await files.addressOf(path));
      if (isSuccess) ToastUtil.show('刚才拍的照片已保存到相册');
    }
  } catch (error) {
    LogUtil.e(error);
  }
}
