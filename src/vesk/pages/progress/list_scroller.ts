import { ScrollWatcher } from '@/vesk_base/widgets/scroll_watcher';

/** Measures the entries of a `ScrolledList`, and can scroll to one of them. */
export class ListScroller extends ScrollWatcher {
  private readonly lengths: number[] = [];

  measureEntry(index: number, length: number) {
    this.lengths[index] = length;
  }

  /** The scroll offset at which an entry is at the start of the list, or as close to it as possible. */
  offsetOf(index: number) {
    const before = this.lengths.slice(0, index).reduce((sum, it) => sum + it, 0);
    return Math.min(before, this.maxOffset);
  }

  /** Scrolls to an entry. Returns false if the user or another call has interrupted that. */
  reveal(index: number, milliseconds: number) {
    return this.animateTo(() => this.offsetOf(index), milliseconds);
  }
}
