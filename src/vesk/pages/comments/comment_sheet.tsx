import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, screen, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { showSheet } from '@/vesk_base/widgets/dialogs/popups';

import { COMMENT_BARRIER } from './comment_parts';
import type { VideoCommentPageArg } from './routes';
import { type CommentPageProps, VideoCommentPage } from './video_comment_page';

/** Height of the sheet for comments. In a low window, some of the page remains visible above it. */
export const commentPanelHeight = (bottomInset: number) =>
  Math.min(w(511) + bottomInset, screen.height * 0.85);

/** The comments in the lower part of the screen. */
export function CommentPanel(props: CommentPageProps) {
  const height = commentPanelHeight(useSafeAreaInsets().bottom);
  return (
    <View style={[styles.panel, { height }]}>
      <VideoCommentPage {...props} />
    </View>
  );
}

export const showCommentSheet = (arg: VideoCommentPageArg, { barrierColor = COMMENT_BARRIER } = {}) =>
  void showSheet(() => <CommentPanel arg={arg} />, { barrierColor });

const styles = scaledStyles(() => ({
  panel: {
    width: w(375),
    overflow: 'hidden',
    borderTopLeftRadius: w(8),
    borderTopRightRadius: w(8),
    backgroundColor: AppColors.white,
  },
}));
