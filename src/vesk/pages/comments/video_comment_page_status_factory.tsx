import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { DefaultPageStatusFactory } from '@/vesk_base/factory/default_page_status_factory';
import { AppColors } from '@/vesk_base/res/app_colors';
import { R as BaseR } from '@/vesk_base/res/r';
import { ViewState } from '@/vesk_base/view_model/view_state_model';
import { CommonPageWrapper } from '@/vesk_base/widgets/common_page_wrapper';

import { KeyboardType } from '../../event/comments/comment_events';
import { CommentKeyboardWidget } from './comment_keyboard_widget';
import { commentTitle, CommentTitleBar } from './comment_title_bar';

interface Options {
  onRetry?: () => void;
  caseId: number;
  /** The number of comments that the opening page knows; it may be stale. */
  commentCount: number;
  keyboardType: KeyboardType;
  /** The unsent draft. */
  pendingText?: string;
}

/** The status views of the comments. The empty one has a bar to write the first comment. */
export class VideoCommentPageStatusFactory extends DefaultPageStatusFactory {
  constructor(private readonly options: Options) {
    super(options);
  }

  override fetchBusyStatusWidget() {
    return this.belowTitle(super.fetchBusyStatusWidget());
  }

  override fetchEmptyStatusWidget() {
    const { caseId, keyboardType, pendingText } = this.options;
    return this.belowTitle(
      <>
        <CommonPageWrapper
          image={BaseR.libAssetsStateEmptyNoData}
          package="vesk_base"
          text="暂无评论"
          state={ViewState.empty}
        />
        {this.isSheet && <CommentKeyboardWidget {...{ caseId, keyboardType, pendingText }} />}
      </>,
      0,
    );
  }

  override fetchErrorStatusWidget() {
    return this.belowTitle(super.fetchErrorStatusWidget());
  }

  override fetchNetExceptionStatusWidget() {
    return this.belowTitle(super.fetchNetExceptionStatusWidget());
  }

  private get isSheet() {
    return this.options.keyboardType !== KeyboardType.CaseKeyboard;
  }

  private belowTitle(children: ReactNode, count = this.options.commentCount) {
    return <Panel title={this.isSheet && commentTitle(count)}>{children}</Panel>;
  }
}

/** The frame of a status view. In a sheet, it has the title and the close button too; otherwise `title` is false. */
const Panel = ({ title, children }: { title: string | false; children: ReactNode }) => (
  <View style={[styles.panel, { paddingBottom: useSafeAreaInsets().bottom }]}>
    {title && <CommentTitleBar title={title} />}
    {children}
  </View>
);

const styles = StyleSheet.create({ panel: { flex: 1, backgroundColor: AppColors.white } });
