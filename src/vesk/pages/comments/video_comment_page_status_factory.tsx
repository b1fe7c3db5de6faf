import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { DefaultPageStatusFactory } from '@/vesk_base/factory/default_page_status_factory';
import { AppColors } from '@/vesk_base/res/app_colors';
import { R as BaseR } from '@/vesk_base/res/r';
import { ViewState } from '@/vesk_base/view_model/view_state_model';
import { CommonPageWrapper } from '@/vesk_base/widgets/common_page_wrapper';

import { KeyboardType } from '../../event/comments/comment_events';
import { CommentKeyboardWidget } from './comment_keyboard_widget';
import { CommentTitleBar } from './comment_title_bar';

interface Options {
  onRetry?: () => void;
  caseId: number;
  keyboardType: KeyboardType;
  /** Text that has not been sent yet. */
  pendingText?: string;
}

/** The comments of a case or a video. Whoever finds none can write the first. */
export class VideoCommentPageStatusFactory extends DefaultPageStatusFactory {
  constructor(private readonly options: Options) {
    super(options);
  }

  override fetchEmptyStatusWidget() {
    return <VideoCommentStatusPageEmpty {...this.options} />;
  }
}

function VideoCommentStatusPageEmpty({ caseId, keyboardType, pendingText }: Options) {
  const { bottom } = useSafeAreaInsets();
  const isCase = keyboardType === KeyboardType.CaseKeyboard;
  return (
    <View style={[styles.panel, { paddingBottom: bottom }]}>
      {!isCase && <CommentTitleBar title="0条评论" />}
      <CommonPageWrapper
        image={BaseR.libAssetsStateEmptyNoData}
        package="vesk_base"
        text="暂无评论"
        state={ViewState.empty}
      />
      {!isCase && <CommentKeyboardWidget {...{ caseId, keyboardType, pendingText }} />}
    </View>
  );
}

const styles = StyleSheet.create({ panel: { flex: 1, backgroundColor: AppColors.white } });
