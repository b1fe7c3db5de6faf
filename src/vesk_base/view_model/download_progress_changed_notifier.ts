import { ChangeNotifier } from '@/platform/emitter';

export enum DownloadStatus {
  none = 'none',
  downloading = 'downloading',
  downloaded = 'downloaded',
  downloadFailed = 'downloadFailed',
}

interface VeskDownloadProgressEntity {
  /** The caller's id of what is downloaded, such as a message or an attachment. */
  markId: string;
  /** The file's URL; its local path after the download. */
  filePath: string;
  /** From 0 to 1. */
  progress: number;
  status: DownloadStatus;
}

/** Publishes the progress of all downloads since the app's start. */
export class DownloadProgressChangedNotifier extends ChangeNotifier {
  static readonly instance = new DownloadProgressChangedNotifier();

  private readonly entries = new Map<string, VeskDownloadProgressEntity>();

  of(markId: string) {
    return this.entries.get(markId);
  }

  downloadProgressChanged(entity: VeskDownloadProgressEntity) {
    this.entries.set(entity.markId, entity);
    this.notifyListeners();
  }
}
