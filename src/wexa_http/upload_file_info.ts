import mime from 'mime/lite';

/** A file to send in a form, under its own name or another. */
export class UploadFileInfo {
  /** By `filePath`, not `fileName`: a picture that was converted to JPEG may be sent under its old name. */
  readonly mimeType: string | null;

  constructor(
    readonly filePath: string,
    readonly fileName = filePath.slice(filePath.lastIndexOf('/') + 1),
  ) {
    this.mimeType = mime.getType(filePath);
  }

  toString() {
    return `UploadFileInfo:'${this.filePath}' fileName:${this.fileName} mimeType:${this.mimeType}`;
  }
}
