import type { ReactNode } from 'react';

/** The views that stand in for a page's content. */
export interface BasePageStatusFactory {
  fetchBusyStatusWidget(): ReactNode;
  fetchEmptyStatusWidget(): ReactNode;
  fetchErrorStatusWidget(): ReactNode;
  fetchNetExceptionStatusWidget(): ReactNode;
}
