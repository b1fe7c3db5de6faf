import { pickDocuments } from '@/platform/media/media_picker';
import { files } from '@/platform/storage/files';
import type { LocalFileEntity } from '@/vesk_base/entity/local_file_entity';
import { VeskFileUtil } from '@/vesk_base/file/vesk_file_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

export const MOST_FILES = 5;

const tellLimit = () => ToastUtil.show(`最多只能选择${MOST_FILES}个文件`);

export const pathOf = (file: LocalFileEntity) => VeskFileUtil.getAbsolutePath(file.fileLocPath ?? '');

/** The user's selection from the documents received in chats and from those in iCloud. */
export class IOSFilePickerViewModel extends ViewStateModel {
  locFileEntities: LocalFileEntity[] = [];
  selectedFiles: LocalFileEntity[] = [];
  private iCloudFiles: { path: string; name: string; size: number }[] = [];

  get iCloudFileCount() {
    return this.iCloudFiles.length;
  }

  get count() {
    return this.selectedFiles.length + this.iCloudFileCount;
  }

  get summary() {
    const allSize = [...this.selectedFiles, ...this.iCloudFiles].reduce((sum, it) => sum + (it.size ?? 0), 0);
    const cloud = this.iCloudFileCount ? `(iCloud文件${this.iCloudFileCount}个)` : '';
    return `已选:${VeskFileUtil.getRollupSize(allSize) || '0B'}${cloud}`;
  }

  /** Lists the documents received in chats, except those whose file has been deleted to make room for newer ones. */
  async getLocFileEntities() {
    const known = VeskFileUtil.getLocFileEntities();
    const sizes = await Promise.all(known.map(it => files.size(pathOf(it))));
    this.locFileEntities = known.filter((_, index) => sizes[index] !== null);
    this.notifyListeners();
  }

  isSelected(file: LocalFileEntity) {
    return this.selectedFiles.some(it => it.fileLocPath === file.fileLocPath);
  }

  selectFile(file: LocalFileEntity) {
    if (this.isSelected(file))
      this.selectedFiles = this.selectedFiles.filter(it => it.fileLocPath !== file.fileLocPath);
    else if (this.count >= MOST_FILES) return tellLimit();
    else this.selectedFiles.push(file);
    this.notifyListeners();
  }

  async pickFromICloud() {
    for (const path of await pickDocuments()) {
      // Each pick makes a new copy, so name and size tell whether the document is a duplicate.
      const file = { path, name: VeskFileUtil.getFileNameOfPath(path), size: (await files.size(path)) ?? 0 };
      if (!this.iCloudFiles.some(it => it.name === file.name && it.size === file.size))
        this.iCloudFiles.push(file);
    }
    this.notifyListeners();
  }

  resetChoose() {
    this.selectedFiles = [];
    this.iCloudFiles = [];
    this.notifyListeners();
  }

  /** The paths of the selected files. Shows a toast and returns null if there are too many. */
  takePaths(): string[] | null {
    if (this.count <= MOST_FILES)
      return [...new Set([...this.selectedFiles.map(pathOf), ...this.iCloudFiles.map(it => it.path)])];
    tellLimit();
    return null;
  }
}
