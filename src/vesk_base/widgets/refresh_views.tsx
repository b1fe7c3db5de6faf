import type { ReactNode } from 'react';
import { ActivityIndicator } from 'react-native';

export interface LoadMoreOptions {
  /** Whether the footer takes room only while it loads, or never. */
  loadStyle?: 'showWhenLoading' | 'hideAlways';
  noDataText?: string;
  loadingText?: string;
  idleText?: string;
  canLoadingText?: string;
  failedText?: string;
  failedClickText?: string;
}

/**
 * What the lists of all pages show at their ends. The first page needs neither, so the real views are put in
 * by the part of the app that loads behind it.
 */
export const refreshViews = {
  header: (_options: { isPrimaryColor: boolean }): ReactNode => <ActivityIndicator />,
  footer: (_options: LoadMoreOptions): ReactNode => <ActivityIndicator />,
};
