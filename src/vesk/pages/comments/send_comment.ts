import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';

import { Global } from '../../config/global';
import { SendCommentEventBus } from '../../event/comments/comment_events';
import { GoLoginEvent } from '../../event/login/session_events';

export const COMMENT_LIMIT = 500;

/** Requests that a comment is posted. Opens the login page for a user who is not signed in. */
export function sendComment(caseId: number, content: string, replyId: number | null) {
  const bus = VeskApplication.eventBus;
  if (!Global.isLoginUserAccount()) bus.fire(new GoLoginEvent());
  else if (content.length > COMMENT_LIMIT) ToastUtil.show('评论不能超过500字');
  else bus.fire(new SendCommentEventBus(caseId, content, replyId));
}
