import { StyleSheet, View } from 'react-native';

import { AppColors } from '../res/app_colors';
import { R } from '../res/r';
import { ViewState } from '../view_model/view_state_model';
import { CommonPageWrapper } from '../widgets/common_page_wrapper';
import { DefaultBusyWidget } from '../widgets/loading/default_busy_widget';
import type { BasePageStatusFactory } from './base_page_status_factory';

interface RetryProps {
  onRetry?: () => void;
}

interface EmptyProps extends RetryProps {
  emptyText?: string;
}

const DefaultStatusPageBusy = () => (
  <View style={styles.page}>
    <DefaultBusyWidget />
  </View>
);

export const DefaultStatusPageEmpty = ({ emptyText = '您还没有任何数据~', onRetry }: EmptyProps) => (
  <CommonPageWrapper
    image={R.libAssetsStateEmptyNoData}
    package="vesk_base"
    text={emptyText}
    state={ViewState.empty}
    onRetry={onRetry}
  />
);

export const DefaultStatusPageError = ({ onRetry }: RetryProps) => (
  <CommonPageWrapper
    image={R.libAssetsStateEmptyError}
    package="vesk_base"
    text="页面出走了~"
    state={ViewState.error}
    onRetry={onRetry}
  />
);

const DefaultStatusPageNoNet = ({ onRetry }: RetryProps) => (
  <CommonPageWrapper
    image={R.libAssetsStateEmptyNetworkError}
    package="vesk_base"
    text="网络开小差了，请稍后再试！"
    state={ViewState.noNet}
    onRetry={onRetry}
  />
);

/** The default status views, for pages without their own. */
export class DefaultPageStatusFactory implements BasePageStatusFactory {
  protected readonly onRetry?: () => void;
  private readonly emptyText?: string;

  constructor({ onRetry, emptyText }: EmptyProps = {}) {
    this.onRetry = onRetry;
    this.emptyText = emptyText;
  }

  fetchBusyStatusWidget() {
    return <DefaultStatusPageBusy />;
  }

  fetchEmptyStatusWidget() {
    return <DefaultStatusPageEmpty emptyText={this.emptyText} />;
  }

  fetchErrorStatusWidget() {
    return <DefaultStatusPageError onRetry={this.onRetry} />;
  }

  fetchNetExceptionStatusWidget() {
    return <DefaultStatusPageNoNet onRetry={this.onRetry} />;
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: AppColors.white },
});
