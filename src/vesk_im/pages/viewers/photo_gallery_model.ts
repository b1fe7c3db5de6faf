/** Pixels that a finger has to go down to close the gallery. */
const SWIPE = 250;

/** The pictures of a gallery and the one on show. */
export class PhotoGalleryModel {
  /** One for each picture, which stays when others go. */
  readonly keys: number[];
  private readonly withdrawn = new Set<string>();
  private firstMove: number | null = null;

  constructor(
    /** The opener's own list, which loses withdrawn pictures too. */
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

  /** The picture on show stays, under a veil; any other leaves the list. */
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

  /** Answers whether the finger has gone far enough below the first place where it moved. */
  isSwipedDown(y: number) {
    this.firstMove ??= y;
    return y - this.firstMove > SWIPE;
  }
}
