export interface PictureCache {
  /** Tells that a picture was loaded, so that the one not used for longest makes room. */
  touch(address: string): void;
}
