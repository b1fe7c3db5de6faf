import { notBuilt } from '@/vesk_base/router/not_built';

import type { KeyboardType } from '../../event/comments/comment_events';

export interface VideoCommentPageArg {
  caseId: number;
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

export const commentsRoutes = [notBuilt('/videoCommentPage', '评论')];
