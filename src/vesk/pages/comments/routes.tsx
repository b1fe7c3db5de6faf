import { SafeAreaView } from 'react-native-safe-area-context';

import { AppColors } from '@/vesk_base/res/app_colors';
import { route } from '@/vesk_base/router/vesk_router';

import { KeyboardType } from '../../event/comments/comment_events';
import { VideoCommentPage } from './video_comment_page';

export interface VideoCommentPageArg {
  caseId: number;
  /** The number of comments that the opening page knows; it may be stale. */
  commentCount: number;
  keyboardType: KeyboardType;
  showInputAtOnce?: boolean;
  pendingText?: string;
}

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/videoCommentPage': { arg: VideoCommentPageArg };
  }
}

export const commentsRoutes = [
  route(
    '/videoCommentPage',
    arg => (
      <SafeAreaView edges={['top']} style={{ flex: 1, backgroundColor: AppColors.white }}>
        <VideoCommentPage arg={arg} />
      </SafeAreaView>
    ),
    { example: () => ({ caseId: 7001, commentCount: 21, keyboardType: KeyboardType.AllCommentKeyboard }) },
  ),
];
