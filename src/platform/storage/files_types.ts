/** The app's own files. Paths are plain text and not URL-encoded; `addressOf` returns the URL of a path. */
export interface Files {
  /**
   * For files that can be downloaded again. They are deleted when the user clears the cache, and the system may delete
   * them at any time.
   */
  readonly temporary: string;
  /** For files that must not get lost. */
  readonly documents: string;
  /**
   * On iOS the folder that contains `temporary` and `documents`. Its path changes with each update of the app. Null on
   * other systems.
   */
  readonly library: string | null;
  /** In bytes; null when there is no such file. */
  size(path: string): Promise<number | null>;
  /** The whole content, for small files. */
  read(path: string): Promise<Uint8Array>;
  /** The paths of the files and folders directly in a folder. */
  list(folder: string): Promise<string[]>;
  makeFolder(path: string): Promise<void>;
  /**
   * Writes the chunks that `next` returns until it returns null. An existing file is replaced only when the new one is
   * complete.
   */
  write(path: string, next: () => Promise<Uint8Array | null>): Promise<void>;
  /** Moves a file from a URL, at which a picker or a tool has left it, to `path`. */
  take(address: string, path: string): Promise<void>;
  /** Deletes a file or an empty folder. */
  delete(path: string): Promise<void>;
  /** Returns the URL of a file, for images, players and requests. */
  addressOf(path: string): Promise<string>;
}
