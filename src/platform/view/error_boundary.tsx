import { Component, type ReactNode } from 'react';

import { survivedErrors } from '../app/survived_errors';
import { LogUtil } from '../log_util';

interface Props {
  children: ReactNode;
  /** What stands in the place of the failed view, with a way to try it again; nothing when left out. */
  buildErrorView?: (retry: () => void) => ReactNode;
}

/** Keeps a view that throws while drawing from taking its neighbours along. */
export class ErrorBoundary extends Component<Props, { failed: boolean }> {
  override state = { failed: false };

  static getDerivedStateFromError() {
    return { failed: true };
  }

  override componentDidCatch(error: unknown) {
    LogUtil.e(error instanceof Error ? (error.stack ?? error) : error);
    survivedErrors.emit(error);
  }

  private readonly retry = () => this.setState({ failed: false });

  override render() {
    return this.state.failed ? this.props.buildErrorView?.(this.retry) : this.props.children;
  }
}
