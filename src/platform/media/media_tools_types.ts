export interface Size {
  width: number;
  height: number;
}

export interface MediaInfo extends Size {
  path: string;
  /** In bytes. */
  fileSize: number;
  /** In milliseconds. */
  duration: number;
}

/** Makes pictures and films small enough to be sent. */
export interface MediaTools {
  /**
   * Writes a picture as JPEG to `target`, upright and without what the camera noted. It shrinks until one side has come
   * down to that of `least`. `quality` goes from 0 to 1.
   */
  compressPicture(path: string, target: string, quality: number, least: Size): Promise<void>;
  readVideo(path: string): Promise<MediaInfo>;
  /** Makes a smaller copy with its sound. */
  compressVideo(path: string): Promise<MediaInfo>;
  /** Writes the first picture of a film as JPEG to `target`. */
  takeFirstFrame(path: string, target: string): Promise<void>;
}
