export enum CustomMessageFileStatus {
  success = 'success',
  failed = 'failed',
}

/** How the upload of one file has ended. The address and all that follows from it is there only after a success. */
export class CustomMessageFileEntity {
  fileStatus = CustomMessageFileStatus.failed;
  fileUrl: string | null = null;
  fileName: string | null = null;
  /** Of what was sent, which may be smaller than the given file. */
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
