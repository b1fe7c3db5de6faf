import type { ReactNode } from 'react';
import { ActivityIndicator } from 'react-native';

import { AppColors } from '../res/app_colors';
import { Spinner } from './loading/spinner';

export interface LoadMoreOptions {
  /** Whether the footer takes up space always, only while loading, or never. */
  loadStyle?: 'showAlways' | 'showWhenLoading' | 'hideAlways';
  noDataText?: string;
  loadingText?: string;
  idleText?: string;
  canLoadingText?: string;
  failedText?: string;
  failedClickText?: string;
}

/**
 * The loading view of pages, and the header and footer of lists. These are simple placeholders, which keep the app's
 * first chunk small. `installRefreshViews` replaces them when the second chunk has loaded.
 */
export const refreshViews = {
  busy: ({ size }: { size: number }): ReactNode => <Spinner size={size} color={AppColors.theme} mark="dot" />,
  header: (_options: { isPrimaryColor: boolean }): ReactNode => <ActivityIndicator />,
  footer: (_options: LoadMoreOptions): ReactNode => <ActivityIndicator />,
};
