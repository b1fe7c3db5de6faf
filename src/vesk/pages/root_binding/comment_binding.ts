/*
 * Turns request events for comments into server calls and announces the results as further events.
 * Both listeners pass their call to `change`, which shows the loading state and a toast, then
 * fires the news. It does not depend on the binding, so a call already under way still finishes
 * after `dispose`.
 */
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { underLoading } from '@/vesk_base/widgets/loading/under_loading';
import { FreshCommentCountEvent } from '@/vesk_webview/event/web_events';
import type { HttpData } from '@/wexa_http/http_data';

import { CommentDeleteApi, CommentReplyApi } from '../../api/comments/comment_apis';
import type { CommentCountEntity } from '../../entity/comments/comment_entity';
import {
  DeleteCommentEventBus,
  DeleteCommentSuccessEvent,
  SendCommentEventBus,
  SendCommentSuccessEvent,
} from '../../event/comments/comment_events';
import { Binding } from './binding';

/** Posts and deletes comments and reports their new number, even if the page that asked for it has closed. */
export class CommentBinding extends Binding {
  override start() {
    this.on(SendCommentEventBus, ({ caseId, content, id }) =>
      change(
        new CommentReplyApi().start({ caseId, content, id }),
        '发布成功',
        count => new SendCommentSuccessEvent(caseId, id, count),
      ),
    );
    this.on(DeleteCommentEventBus, ({ id, caseId }) =>
      change(
        new CommentDeleteApi().start({ id }),
        '删除成功',
        count => new DeleteCommentSuccessEvent(caseId, count),
      ),
    );
  }
}

/**
 * `news` builds the success event only once the new count is known; a refused call fires no event.
 */
async function change(
  call: Promise<HttpData<CommentCountEntity>>,
  thanks: string,
  news: (commentCount: number) => SendCommentSuccessEvent | DeleteCommentSuccessEvent,
) {
  await underLoading(call);
  // Awaits the same promise again for its answer; this sends no second request.
  const { success, message, result } = await call;
  if (!success) return ToastUtil.showNegativeToast(message);
  ToastUtil.showPositiveToast(thanks);
  // An answer without a count is reported as 0.
  const event = news(result?.commentCount ?? 0);
  VeskApplication.eventBus.fire(event);
  VeskApplication.eventBus.fire(new FreshCommentCountEvent(event));
}
