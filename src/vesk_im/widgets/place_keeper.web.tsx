import { Component, createRef } from 'react';

import type { PlaceKeeperProps } from './place_keeper_types';

/**
 * Keeps the scroll position of a list when rows are added before the visible ones. The browser's own scroll anchoring
 * fails if many rows are added at once, because the list then unmounts the visible ones.
 */
export class PlaceKeeper extends Component<PlaceKeeperProps> {
  private readonly box = createRef<HTMLDivElement>();

  private get scroller() {
    return this.box.current?.firstElementChild;
  }

  /** Returns the distance to the end of the list, which has to stay the same. */
  override getSnapshotBeforeUpdate({ rows: before }: PlaceKeeperProps) {
    const { rows } = this.props;
    const added = rows.length - before.length;
    if (added <= 0 || rows[added] !== before[0] || !this.scroller?.scrollTop) return null;
    return this.scroller.scrollHeight - this.scroller.scrollTop;
  }

  override componentDidUpdate(_props: unknown, _state: unknown, rest: number | null) {
    const { scroller } = this;
    if (rest === null || !scroller) return;
    const place = scroller.scrollHeight - rest;
    // Only if necessary: setting `scrollTop` stops a scroll that is still running.
    if (Math.abs(scroller.scrollTop - place) > 1) scroller.scrollTop = place;
  }

  override render() {
    return (
      <div ref={this.box} style={{ display: 'contents' }}>
        {this.props.children}
      </div>
    );
  }
}
