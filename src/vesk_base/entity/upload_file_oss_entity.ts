import { anyText, record } from './record';

/** Short-lived credentials for uploading a file to the object storage. */
export class UploadFileOssEntity extends record({
  accessid: anyText,
  policy: anyText,
  signature: anyText,
  /** The storage's folder for the file, without a slash at its end. */
  dir: anyText,
  /** The URL that the upload form is posted to. */
  host: anyText,
  expire: anyText,
  /** The stored file's URL without the file name. */
  ossUrl: anyText,
}) {}
