export enum CustomMessageFileStatus {
  success = 'success',
  failed = 'failed',
}

/** The result of uploading one file. The fields from `fileUrl` on are null after a failure. */
export class CustomMessageFileEntity {
  fileStatus = CustomMessageFileStatus.failed;
  fileUrl: string | null = null;
  fileName: string | null = null;
  /** Bytes of the uploaded file, which may be a compressed copy. */
  fileSize: number | null = null;
  videoThumbnailUrl: string | null = null;
  localPath: string | null = null;
  width: number | null = null;
  height: number | null = null;
  duration: number | null = null;

  constructor(readonly uuid: string | null = null) {}

  toString() {
    return `CustomMessageFileEntity${JSON.stringify(this)}`;
  }
}
