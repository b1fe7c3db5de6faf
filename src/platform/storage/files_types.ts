/** The app's own files. A path is plain text; `addressOf` gives the address for it. */
export interface Files {
  /** For what can be had again: the user's cleaning empties it, and so may the system. */
  readonly temporary: string;
  /** For what stays. */
  readonly documents: string;
  /** The folder around these two on iOS, which lies elsewhere after each update; null on other systems. */
  readonly library: string | null;
  /** In bytes; null when there is no such file. */
  size(path: string): Promise<number | null>;
  /** The whole content, for small files. */
  read(path: string): Promise<Uint8Array>;
  /** The paths of what lies directly in a folder. */
  list(folder: string): Promise<string[]>;
  makeFolder(path: string): Promise<void>;
  /** Writes what `next` hands out until that is null. An older file stays until the new one is whole. */
  write(path: string, next: () => Promise<Uint8Array | null>): Promise<void>;
  /** Takes over a file that a picker or a tool of the system has left at an address. */
  take(address: string, path: string): Promise<void>;
  /** Removes a file or an empty folder. */
  delete(path: string): Promise<void>;
  /** What pictures, players and requests find the file by. */
  addressOf(path: string): Promise<string>;
}
