import type { ReactNode } from 'react';

/** The views that replace a page's content while it is loading, empty, failed or offline. */
export interface BasePageStatusFactory {
  fetchBusyStatusWidget(): ReactNode;
  fetchEmptyStatusWidget(): ReactNode;
  fetchErrorStatusWidget(): ReactNode;
  fetchNetExceptionStatusWidget(): ReactNode;
}
