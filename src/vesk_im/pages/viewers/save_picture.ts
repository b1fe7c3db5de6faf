import { device } from '@/platform/device/device';
import { permissions } from '@/platform/device/permissions';
import { PermissionGroup } from '@/platform/device/permissions_types';
import { LogUtil } from '@/platform/log_util';
import { files } from '@/platform/storage/files';
import { NetworkImageUtil } from '@/vesk_base/utils/network_image';
import { OnePress } from '@/vesk_base/utils/one_press';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { ImImagePathUtil } from '../../utils/files/im_image_path_util';

interface Page {
  showLoading(look: { msg: string }): void;
  hideLoading(): void;
}

export const isRemote = (picture: string) => picture.startsWith('http');

const isAndroid = () => device.osType === 'android';
const tellRefusal = () => ToastUtil.show(isAndroid() ? '请打开存储权限' : '请到“设置”中开启相册权限');

async function checkStoragePermission() {
  if (await permissions.request(isAndroid() ? PermissionGroup.storage : PermissionGroup.photos)) return true;
  tellRefusal();
  return false;
}

/** Saves pictures to the phone's photo album, one at a time. */
export class PictureSaver {
  private readonly press = new OnePress();

  constructor(private readonly page: Page) {}

  /** Saves a picture from the path of a file or from a URL. For a URL, that is the original in full size. */
  save(picture: string) {
    return this.press.run(() => this.fetchAndSave(picture));
  }

  private async fetchAndSave(picture: string) {
    try {
      const source = isRemote(picture) ? ImImagePathUtil.getOriginalImage(picture) : picture;
      if (!(await checkStoragePermission()) || !source) return;
      this.page.showLoading({ msg: '下载中...' });
      const { isSuccess } = await NetworkImageUtil.save(
        isRemote(source) ? source : await files.addressOf(source),
      );
      if (isSuccess) ToastUtil.show('已保存到：相册');
      else if (isAndroid()) tellRefusal();
      else ToastUtil.showNegativeToast('保存失败');
    } catch (error) {
      LogUtil.v(`saving a picture: ${String(error)}`);
      ToastUtil.showNegativeToast('保存失败');
    } finally {
      this.page.hideLoading();
    }
  }
}
