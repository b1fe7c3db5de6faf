import { anyText, record } from './record';

/** The leave to store one file. */
export class UploadFileOssEntity extends record({
  accessid: anyText,
  policy: anyText,
  signature: anyText,
  /** The stored name begins with it and a slash. */
  dir: anyText,
  /** Where the form goes to. */
  host: anyText,
  expire: anyText,
  /** Followed by the file's name it is the address of the stored file. */
  ossUrl: anyText,
}) {}
