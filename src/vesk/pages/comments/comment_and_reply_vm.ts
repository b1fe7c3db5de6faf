import { RefreshListViewStateModel } from '@/vesk_base/view_model/refresh_list_view_state_model';

import { CommentListApi, CommentSecondListApi } from '../../api/comments/comment_apis';
import type { CommentEntity } from '../../entity/comments/comment_entity';
import { DeleteCommentSuccessEvent, SendCommentSuccessEvent } from '../../event/comments/comment_events';
import { clearDraft, type CommentThread } from './comment_thread';

/** All comments on one case, newest first. */
export class CommentAndReplyVM extends RefreshListViewStateModel<CommentEntity> implements CommentThread {
  constructor(
    readonly caseId: number,
    public commentCount: number,
  ) {
    super();
  }

  /** Loads the comments, and reloads them whenever the user posts or deletes one. */
  start() {
    this.on(SendCommentSuccessEvent, event => {
      if (event.caseId === this.caseId) clearDraft(event);
      return this.followChange(event);
    });
    this.on(DeleteCommentSuccessEvent, event => this.followChange(event));
    return this.initData();
  }

  async secondList(comment: CommentEntity) {
    const { success, result } = await this.ask(new CommentSecondListApi(), comment.nextReplies(this.caseId));
    if (!success) return;
    comment.addReplies(result ?? []);
    this.notifyListeners();
  }

  closeSecondComment(comment: CommentEntity) {
    comment.foldReplies();
    this.notifyListeners();
  }

  protected override async loadData({ pageNum }: { pageNum: number }) {
    const lastId = pageNum === 1 ? 0 : (this.list.at(-1)?.id ?? 0);
    const params = { caseId: this.caseId, rows: this.pageSize, noPager: false, lastId };
    return (await this.answerOf(new CommentListApi(), params)) ?? [];
  }

  private async followChange({ caseId, commentCount }: DeleteCommentSuccessEvent) {
    if (caseId !== this.caseId) return;
    this.commentCount = commentCount;
    this.notifyListeners({ refreshVM: false });
    const page = await this.refresh();
    // The reload has failed. Without this error, the page would still say that there are no comments.
    if (!page && this.empty) this.setError('');
  }
}
