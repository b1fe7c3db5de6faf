import type { ReactNode } from 'react';
import { Pressable, View } from 'react-native';

import { scaledStyles } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { R as BaseR } from '@/vesk_base/res/r';
import { ViewState } from '@/vesk_base/view_model/view_state_model';
import { CommonPageWrapper } from '@/vesk_base/widgets/common_page_wrapper';

import { R } from '../../res/r';

// Building blocks for the status views of several areas.

interface RetryProps {
  onRetry?: () => void;
}

export const NoData = ({ text }: { text: string }) => (
  <CommonPageWrapper
    image={BaseR.libAssetsStateEmptyNoData}
    package="vesk_base"
    text={text}
    state={ViewState.empty}
  />
);

export const NoOrders = ({ text }: { text: string }) => (
  <CommonPageWrapper image={R.assetsImagesCommonOrderEmptyNoData} text={text} state={ViewState.empty} />
);

/** Sits higher than other views: in the middle, the toast about the same error would cover the retry button. */
export const SheetNoNetwork = ({ onRetry }: RetryProps) => (
  <View style={[styles.page, styles.aboveToast]}>
    <CommonPageWrapper
      image={BaseR.libAssetsStateEmptyNetworkError}
      package="vesk_base"
      text="网络开小差了，请稍后再试！"
      state={ViewState.noNet}
      onRetry={onRetry}
    />
  </View>
);

interface TapToRetryProps extends RetryProps {
  children: ReactNode;
  /** True if the content has its own buttons, which a screen reader must reach one by one. */
  hasButtons?: boolean;
}

/** Retries on a tap anywhere except on the content's buttons. */
export const TapToRetry = ({ onRetry, children, hasButtons = false }: TapToRetryProps) => (
  <Pressable
    accessible={!hasButtons}
    tabIndex={hasButtons ? -1 : 0}
    accessibilityHint="刷新重试"
    style={styles.page}
    onPress={onRetry}
  >
    {children}
  </Pressable>
);

const styles = scaledStyles(() => ({
  aboveToast: { paddingBottom: 120 },
  page: { flex: 1, backgroundColor: AppColors.white },
}));
