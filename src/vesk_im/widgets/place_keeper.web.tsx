import { Component, createRef } from 'react';

import type { PlaceKeeperProps } from './place_keeper_types';

/**
 * Keeps the rows in sight where they are when others come before them. A browser does that only while those rows
 * stay mounted, which they do not when many come at once.
 */
export class PlaceKeeper extends Component<PlaceKeeperProps> {
  private readonly box = createRef<HTMLDivElement>();

  private get scroller() {
    return this.box.current?.firstElementChild;
  }

  /** Answers the distance to the list's far end, which stays the same. */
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
    // Moving the list ends a fling, so it is left alone when it is right.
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
