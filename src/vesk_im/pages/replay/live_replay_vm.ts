import { ask } from '@/vesk_base/api/ask';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

import { LikeNumApi } from '../../api/live_room_apis';
import { StatisticsWatchDataApi } from '../../api/statistics_watch_data_api';

const LIKE_PERIOD = 1000;

/** Reports the views and likes of a replay. Its requests continue after the page has closed. */
export class LiveReplayVm extends ViewStateModel {
  /** The user's likes that have not been sent yet. */
  private submitLikeNum = 0;
  private likeTimer?: ReturnType<typeof setInterval>;

  constructor(
    readonly storeNumber: number,
    /** Never decreases, although the total from the server may lack the user's latest likes. */
    public likeNum: number,
    private readonly mediaId: number | null,
  ) {
    super();
  }

  initData() {
    void this.resLikeNumApi({ isFristRequest: true });
    if (this.mediaId !== null) void new StatisticsWatchDataApi().start({ videoId: this.mediaId });
  }

  onLikeAction() {
    this.likeNum++;
    this.submitLikeNum++;
    this.likeTimer ??= setInterval(() => void this.resLikeNumApi(), LIKE_PERIOD);
    this.notifyListeners({ refreshVM: false });
  }

  override dispose() {
    clearInterval(this.likeTimer);
    void this.resLikeNumApi();
    super.dispose();
  }

  /** Sends the user's new likes. No retry after an error: the server may have counted them already. */
  private async resLikeNumApi({ isFristRequest = false } = {}) {
    const { submitLikeNum: likeNum, mediaId } = this;
    if (mediaId === null || !(likeNum || isFristRequest)) return;
    this.submitLikeNum = 0;
    const { result } = await ask(new LikeNumApi(), { likeNum, mediaType: '2', mediaId }, { quiet: true });
    this.likeNum = Math.max(this.likeNum, result?.liveLikeTotal ?? 0);
    this.notifyListeners({ refreshVM: false });
  }
}
