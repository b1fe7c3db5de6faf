import { ask } from '@/vesk_base/api/ask';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

import { GetLiveStoreNumApi, LikeNumApi } from '../../../api/live_room_apis';

const PERIOD = 5000;

/** A room's likes and the size of its shop, which are asked for again and again. */
export class RoomCounters extends ViewStateModel {
  /** Never falls: the server does not know yet what the user has just tapped. */
  likeNum = 0;
  /** A guess until the server has answered. */
  storeNumber = 10;
  /** The user's likes that no request carries yet. */
  private submitLikeNum = 0;

  constructor(private readonly roomId: string) {
    super();
  }

  start() {
    // A phone sends a server a few requests at once; on a slow network these would keep all others waiting.
    let isAsking = false;
    const poll = async () => {
      if (isAsking) return;
      isAsking = true;
      await Promise.all([this.getProductNum(), this.insertAndGetTotalLikeNum()]);
      isAsking = false;
    };
    void poll();
    const timer = setInterval(() => void poll(), PERIOD);
    this.addStop(() => clearInterval(timer));
  }

  like() {
    this.likeNum++;
    this.submitLikeNum++;
    this.notifyListeners();
  }

  override dispose() {
    if (this.submitLikeNum) void this.insertAndGetTotalLikeNum();
    super.dispose();
  }

  private async getProductNum() {
    const { success, result } = await this.ask(
      new GetLiveStoreNumApi(),
      { roomId: this.roomId },
      { quiet: true },
    );
    if (!success) return;
    this.storeNumber = result ?? 0;
    this.notifyListeners();
  }

  /** The request outlives the room. Its likes are not sent again when it fails, since they may have been counted. */
  private async insertAndGetTotalLikeNum() {
    const params = { roomId: this.roomId, likeNum: this.submitLikeNum };
    this.submitLikeNum = 0;
    const { result } = await ask(new LikeNumApi(), params, { quiet: true });
    this.likeNum = Math.max(this.likeNum, result?.liveLikeTotal ?? 0);
    this.notifyListeners();
  }
}
