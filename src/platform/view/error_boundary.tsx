import { Component, type ReactNode } from 'react';

import { survive } from '../app/survived_errors';

/** Milliseconds between two attempts to draw what fails again and again. */
const RETRY_INTERVAL = 1000;

interface Props {
  children: ReactNode;
  /** What stands in the place of the failed view, with a way to try it again; nothing when left out. */
  buildErrorView?: (retry: () => void) => ReactNode;
  /**
   * Draws all of it anew by itself. When a view fails while it goes, the boundary around it goes too, and React turns to
   * the next one that stays; without any, the whole app ends.
   */
  startsAnew?: boolean;
}

/** Keeps a view that throws while drawing from taking its neighbours along. */
export class ErrorBoundary extends Component<Props, { failed: boolean }> {
  override state = { failed: false };

  private failedAt = -Infinity;

  static getDerivedStateFromError() {
    return { failed: true };
  }

  override componentDidCatch(error: unknown) {
    survive(error);
    if (!this.props.startsAnew) return;
    const isAgain = Date.now() - this.failedAt < RETRY_INTERVAL;
    this.failedAt = Date.now();
    if (isAgain) setTimeout(this.retry, RETRY_INTERVAL);
    else this.retry();
  }

  private readonly retry = () => this.setState({ failed: false });

  override render() {
    return this.state.failed ? this.props.buildErrorView?.(this.retry) : this.props.children;
  }
}
