import { LogUtil } from '@/platform/log_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';
import { goodsOfCase } from '@/vesk_webview/api/relation_api';
import type { VideoMerchandise } from '@/vesk_webview/entity/case_panorama_entity';
import { FreshCommentCountEvent } from '@/vesk_webview/event/web_events';

import { CaseQueryV2ByIdApi } from '../../api/cases/case_apis';
import { CommentListApi, CommentSecondListApi } from '../../api/comments/comment_apis';
import { VideoMerchandiseApi } from '../../api/videos/short_video_apis';
import { CaseDetailsEntity } from '../../entity/cases/case_entities';
import { ListVideo } from '../../entity/cases/design_video_entity';
import type { CommentEntity } from '../../entity/comments/comment_entity';
import { CollectionEntity } from '../../entity/favorites/collection_entity';
import { SendCommentSuccessEvent } from '../../event/comments/comment_events';
import { LoginSuccessEvent } from '../../event/login/session_events';
import { clearDraft, type CommentThread } from '../comments/comment_thread';
import { CaseMarks } from './case_marks';

/** The page shows this many comments; the sheet shows all. */
const FIRST_COMMENTS = 5;

/** A case with its pictures, its goods and its first comments. */
export class CasePictureDetailsViewModel extends ViewStateModel implements CommentThread {
  caseDetailsEntity = new CaseDetailsEntity();
  merchandiseList: VideoMerchandise[] = [];
  commentList: CommentEntity[] = [];
  /** Number of the visible picture, from 1. */
  currentIndex = 1;
  readonly marks: CaseMarks;

  private commentRun = 0;
  private isWithdrawn = false;

  constructor(readonly caseId: number) {
    super();
    const target = { bizType: 0, relationId: caseId, subBizType: ListVideo.imgAndContent };
    this.marks = new CaseMarks(CollectionEntity.fromJson(target), () =>
      this.notifyListeners({ refreshVM: false }),
    );
  }

  initData() {
    this.on(LoginSuccessEvent, () => this.marks.fetchStatus());
    this.on(FreshCommentCountEvent, event => {
      if (this.marks.hear(event) && event.commentCount !== null) return this.fetchCommentData();
    });
    this.on(SendCommentSuccessEvent, event => {
      if (event.caseId === this.caseId) clearDraft(event);
    });
    return this.fetchListData();
  }

  /** Shows the page only if every request succeeds. A refusal by the server means that the case was removed. */
  async fetchListData() {
    this.setBusy();
    this.isWithdrawn = false;
    const parts = await Promise.all([
      this.marks.fetchStatus(),
      this.marks.fetchCounts(),
      this.fetchCommentData(),
      this.getCaseQueryByIdData(),
      this.getCaseGoodsList(),
    ]);
    if (this.isWithdrawn) this.setEmpty();
    else if (parts.every(Boolean)) this.setIdle();
    else this.setError('');
  }

  changeIndex(index: number) {
    this.currentIndex = index + 1;
    this.notifyListeners({ refreshVM: false });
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

  private async fetchCommentData() {
    const run = ++this.commentRun;
    const params = { caseId: this.caseId, rows: FIRST_COMMENTS, noPager: false, lastId: 0 };
    const { success, result } = await this.ask(new CommentListApi(), params);
    if (success && run === this.commentRun) {
      this.commentList = result?.slice(0, FIRST_COMMENTS) ?? [];
      this.notifyListeners();
    }
    return success;
  }

  private async getCaseQueryByIdData() {
    const { success, result, isRefused } = await this.ask(new CaseQueryV2ByIdApi(), { id: this.caseId });
    this.isWithdrawn = isRefused || (success && !result);
    if (this.isWithdrawn) LogUtil.e('下架');
    if (!result) return false;
    this.caseDetailsEntity = result;
    const { braskId, commentCount, viewsCount } = this.caseDetailsEntity;
    this.marks.target.authorId = braskId;
    this.marks.update({ commentCount, viewCount: viewsCount });
    void this.marks.countView();
    return true;
  }

  private async getCaseGoodsList() {
    const reply = await this.ask(new VideoMerchandiseApi(), goodsOfCase(this.caseId), { quiet: true });
    if (reply.success) this.merchandiseList = reply.result?.list ?? [];
    else if (!reply.cancel) ToastUtil.show(reply.message);
    return reply.success;
  }
}
