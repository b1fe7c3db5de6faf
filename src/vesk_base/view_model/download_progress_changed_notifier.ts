import { ChangeNotifier } from '@/platform/emitter';

export enum DownloadStatus {
  none = 'none',
  downloading = 'downloading',
  downloaded = 'downloaded',
  downloadFailed = 'downloadFailed',
}

interface VeskDownloadProgressEntity {
  /** What is downloaded, as the caller names it: a message, an attachment. */
  markId: string;
  /** The path once the file is there, until then its address. */
  filePath: string;
  /** From 0 to 1. */
  progress: number;
  status: DownloadStatus;
}

/** How far the downloads of this run are, for all views that show them. */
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
