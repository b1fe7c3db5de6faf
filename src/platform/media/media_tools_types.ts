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

/** Makes images and videos small enough to be sent. */
export interface MediaTools {
  /**
   * Writes an image as an upright JPEG without metadata to `target`. It is scaled down until its width or its height
   * equals that of `least`. `quality` ranges from 0 to 1.
   */
  compressPicture(path: string, target: string, quality: number, least: Size): Promise<void>;
  readVideo(path: string): Promise<MediaInfo>;
  /** Makes a smaller copy of a video, including its sound. */
  compressVideo(path: string): Promise<MediaInfo>;
  /** Writes the first frame of a video as JPEG to `target`. */
  takeFirstFrame(path: string, target: string): Promise<void>;
}
