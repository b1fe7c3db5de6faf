/** The pictures of a gallery, and the index of the visible one. */
export class PhotoGalleryModel {
  /** A key for each picture, which does not change when other pictures are removed. */
  readonly keys: number[];
  private readonly withdrawn = new Set<string>();

  constructor(
    /** Modified in place: pictures of revoked messages are removed. */
    readonly images: string[],
    public index: number,
  ) {
    this.keys = images.map((_, at) => at);
  }

  get currentUrl() {
    return this.images[this.index] ?? '';
  }

  get isWithdrawn() {
    return this.withdrawn.has(this.currentUrl);
  }

  /** A message with a picture has been revoked: covers the picture if it is visible, or removes it from the list. */
  withdraw(url: string): 'veiled' | 'removed' | 'unknown' {
    if (url === this.currentUrl) {
      this.withdrawn.add(url);
      return 'veiled';
    }
    const at = this.images.indexOf(url);
    if (at < 0) return 'unknown';
    this.images.splice(at, 1);
    this.keys.splice(at, 1);
    if (at < this.index) this.index--;
    return 'removed';
  }
}
