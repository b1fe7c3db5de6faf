import { int, record, text } from './record';

/** A file on this phone, as the app's own list of files shows it. */
export class LocalFileEntity extends record({
  fileName: text,
  /** The extension without its point. */
  fileType: text,
  fileCreTime: text,
  fileLocPath: text,
  size: int,
}) {}
