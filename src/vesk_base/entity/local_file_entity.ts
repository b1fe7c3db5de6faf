import { int, record, text } from './record';

/** A file on this phone, as stored for the app's list of local files. */
export class LocalFileEntity extends record({
  fileName: text,
  /** The extension without its dot. */
  fileType: text,
  fileCreTime: text,
  fileLocPath: text,
  size: int,
}) {}
