import { ask } from '@/vesk_base/api/ask';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

import { GetLiveStoreNumApi, LikeNumApi } from '../../../api/live_room_apis';

const PERIOD = 5000;

/** Polls the number of a room's likes and of the products in its shop. */
export class RoomCounters extends ViewStateModel {
  /** Never decreases, although the total from the server may lack the user's latest likes. */
  likeNum = 0;
  /** A guess until the server has answered. */
  storeNumber = 10;
  /** The user's likes that have not been sent yet. */
  private submitLikeNum = 0;

  constructor(private readonly roomId: string) {
    super();
  }

  start() {
    // Phones limit the requests per server: on a slow network, overlapping polls would delay all other requests.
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

  /** Sends the user's new likes, even after the room has closed. No retry: the server may have counted them already. */
  private async insertAndGetTotalLikeNum() {
    const params = { roomId: this.roomId, likeNum: this.submitLikeNum };
    this.submitLikeNum = 0;
    const { result } = await ask(new LikeNumApi(), params, { quiet: true });
    this.likeNum = Math.max(this.likeNum, result?.liveLikeTotal ?? 0);
    this.notifyListeners();
  }
}
