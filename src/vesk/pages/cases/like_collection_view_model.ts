import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';
import { FreshCommentCountEvent } from '@/vesk_webview/event/web_events';

import { ListVideo } from '../../entity/cases/design_video_entity';
import { CollectionEntity } from '../../entity/favorites/collection_entity';
import { LoginSuccessEvent } from '../../event/login/session_events';
import { CaseMarks } from './case_marks';

/** The counters of a panorama, for the views that lie over it. */
export class LikeCollectionViewModel extends ViewStateModel {
  readonly marks: CaseMarks;

  constructor(caseId: number, userId: number | null) {
    super();
    const target = { authorId: userId, bizType: 0, relationId: caseId, subBizType: ListVideo.panorama };
    this.marks = new CaseMarks(CollectionEntity.fromJson(target), () =>
      this.notifyListeners({ refreshVM: false }),
    );
  }

  async loadData() {
    this.on(LoginSuccessEvent, () => this.marks.fetchStatus());
    this.on(FreshCommentCountEvent, event => this.marks.hear(event));
    await Promise.all([this.marks.fetchCounts(), this.marks.fetchStatus()]);
  }
}
