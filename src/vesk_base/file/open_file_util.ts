import { LogUtil } from '@/platform/log_util';
import { fileViewer } from '@/platform/storage/file_viewer';
import { ToastUtil } from '../utils/toast_util';

const FAULTS = {
  opened: null,
  notFound: '没有找到该文件',
  noApp: '没有找到打开该文件的应用',
};

/** A missing permission can only be recognised by the error's text. */
const REFUSAL = /permission|EACCES/i;

/**
 * Never opened: any user can send an APK as a document. Android would offer to install it, without a warning about its
 * source if the user has allowed this app to install its own updates.
 */
const PACKAGE = /\.apk$/i;

export class OpenFileUtil {
  /** Opens a file in the system's viewer, and shows a toast when that fails. */
  static async openFile(path: string): Promise<void> {
    if (PACKAGE.test(path)) return ToastUtil.showNegativeToast('为保障安全，不支持打开安装包');
    try {
      ToastUtil.showNegativeToast(FAULTS[await fileViewer.open(path)]);
    } catch (error) {
      LogUtil.e(error);
      ToastUtil.showNegativeToast(REFUSAL.test(String(error)) ? '请先开启存储权限' : '打开文件失败');
    }
  }
}
