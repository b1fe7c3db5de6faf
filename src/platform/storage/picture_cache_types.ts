export interface PictureCache {
  /** Call this when an image has loaded. The least recently used ones are deleted to make room. */
  touch(address: string): void;
}
