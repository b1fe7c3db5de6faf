import { OnePress } from '@/vesk_base/utils/one_press';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskLoading } from '@/vesk_base/widgets/loading/vesk_loading';

import { SaveCommentApi } from '../../../api/notice_apis';
import type { CusMsgCommentAndReplyEntity } from '../../../entity/chat/custom_message_entities';
import { NoticeHistoryViewModel } from '../notice_history_view_model';

const LONGEST_REPLY = 500;

const draftKey = (it: CusMsgCommentAndReplyEntity) =>
  [it.caseId, it.commentId, it.braskId, it.createTime].join();

/** The comments that the user has received, and the user's replies to them. */
export class ChatCommentAndReplyViewModel extends NoticeHistoryViewModel {
  /** The comment that the reply box is open for. */
  target: CusMsgCommentAndReplyEntity | null = null;

  private readonly drafts = new Map<string, string>();
  private readonly sending = new OnePress();

  get keyboardEnabled() {
    return this.target !== null;
  }

  get draft() {
    return (this.target && this.drafts.get(draftKey(this.target))) ?? '';
  }

  get sendBtnEnabled() {
    return this.draft.trim() !== '';
  }

  openReply(comment: CusMsgCommentAndReplyEntity) {
    this.target = comment;
    this.notifyListeners({ refreshVM: false });
  }

  /** Closes the reply box. The text that the user has written stays as a draft. */
  closeReply() {
    this.target = null;
    this.notifyListeners({ refreshVM: false });
  }

  writeDraft(text: string) {
    if (this.target) this.drafts.set(draftKey(this.target), text);
    this.notifyListeners({ refreshVM: false });
  }

  async saveComment(): Promise<boolean> {
    return (await this.sending.run(() => this.send())) ?? false;
  }

  private async send() {
    const { target, draft: content } = this;
    if (!target || !this.sendBtnEnabled) return false;
    const { caseId, commentId } = target;
    if (caseId === null || content.length > LONGEST_REPLY) {
      ToastUtil.show(caseId === null ? '当前案例不存在' : '评论不能超过500字');
      return false;
    }
    const hideLoading = VeskLoading.show({ hintText: '提交评论中' });
    const id = commentId === null ? {} : { id: commentId };
    const { success } = await this.ask(new SaveCommentApi(), { caseId, content, ...id });
    hideLoading();
    if (!success) return false;
    ToastUtil.showPositiveToast('评论成功');
    this.drafts.delete(draftKey(target));
    if (this.target === target) this.closeReply();
    return true;
  }
}
