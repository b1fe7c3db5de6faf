import type { ReactNode } from 'react';
import { ActivityIndicator } from 'react-native';

import { AppColors } from '../res/app_colors';
import { Spinner } from './loading/spinner';

export interface LoadMoreOptions {
  /** Whether the footer takes room always, only while it loads, or never. */
  loadStyle?: 'showAlways' | 'showWhenLoading' | 'hideAlways';
  noDataText?: string;
  loadingText?: string;
  idleText?: string;
  canLoadingText?: string;
  failedText?: string;
  failedClickText?: string;
}

/**
 * What pages show while they load, and lists at their ends. The first page needs none of it, so the real views
 * are put in by the part of the app that loads behind it.
 */
export const refreshViews = {
  busy: ({ size }: { size: number }): ReactNode => <Spinner size={size} color={AppColors.theme} mark="dot" />,
  header: (_options: { isPrimaryColor: boolean }): ReactNode => <ActivityIndicator />,
  footer: (_options: LoadMoreOptions): ReactNode => <ActivityIndicator />,
};
