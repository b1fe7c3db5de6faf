import { Component, type ReactNode } from 'react';

import { LogUtil } from '@/platform/log_util';

/** Keeps a view that throws while drawing from taking its neighbours along. */
export class ErrorBoundary extends Component<{ children: ReactNode }, { failed: boolean }> {
  /** What stands in the place of a failed view; the app sets it once. */
  static buildErrorView: () => ReactNode = () => null;

  override state = { failed: false };

  static getDerivedStateFromError() {
    return { failed: true };
  }

  override componentDidCatch(error: unknown) {
    LogUtil.e(error instanceof Error ? (error.stack ?? error) : error);
  }

  override render() {
    return this.state.failed ? ErrorBoundary.buildErrorView() : this.props.children;
  }
}
