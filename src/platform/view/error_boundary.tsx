import { Component, type ReactNode } from 'react';

import { survive } from '../app/survived_errors';

/** Milliseconds between two attempts to render children that keep failing. */
const RETRY_INTERVAL = 1000;

interface Props {
  children: ReactNode;
  /** Renders a replacement for the failed view, with a way to retry. By default nothing replaces it. */
  buildErrorView?: (retry: () => void) => ReactNode;
  /**
   * Renders the children again after an error, without a press on "retry". For the outermost boundary: when a view
   * fails while it unmounts, the boundary around it unmounts too, and React passes the error on to the next one that
   * stays. Without any, the whole app would unmount.
   */
  startsAnew?: boolean;
}

/** Catches errors that a view throws while rendering, so that the views beside it stay. */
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
