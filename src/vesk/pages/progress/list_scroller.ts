import { ScrollWatcher } from '@/vesk_base/widgets/scroll_watcher';

/** Knows where the entries of a `ScrolledList` stand, and brings one of them to its start. */
export class ListScroller extends ScrollWatcher {
  private readonly lengths: number[] = [];

  measureEntry(index: number, length: number) {
    this.lengths[index] = length;
  }

  /** The offset that brings an entry as near to the start as it can get. */
  offsetOf(index: number) {
    const before = this.lengths.slice(0, index).reduce((sum, it) => sum + it, 0);
    return Math.min(before, this.maxOffset);
  }

  /** Answers false when the user or another call has ended the movement. */
  reveal(index: number, milliseconds: number) {
    return this.animateTo(() => this.offsetOf(index), milliseconds);
  }
}
