import { LogUtil } from '@/platform/log_util';
import { fileViewer } from '@/platform/storage/file_viewer';
import { ToastUtil } from '../utils/toast_util';

const FAULTS = {
  opened: null,
  notFound: '没有找到该文件',
  noApp: '没有找到打开该文件的应用',
};

/** The systems tell of a missing permission only in the words of their error. */
const REFUSAL = /permission|EACCES/i;

/**
 * Anybody can send one as a document. Android would offer to install it, and take the app for its source, which its user
 * trusts since the last new version.
 */
const PACKAGE = /\.apk$/i;

export class OpenFileUtil {
  /** Shows a file with what the system has for it; the user is told when that fails. */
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
