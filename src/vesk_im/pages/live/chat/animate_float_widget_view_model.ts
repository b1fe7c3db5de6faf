import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

import { ImLiveFloatMsgEvent } from '../../../event/live_event';
import { maskName } from '../room/live_im';

/** Milliseconds that one banner takes. */
export const FLOAT_TIME = 4000;

export interface FloatEntity {
  /** Masked, as in "安***", since all viewers see the name. */
  customerNickName: string;
  operationName: string;
}

/** Queues the banners about viewers who are about to buy, and shows one at a time. */
export class AnimateFloatWidgetViewModel extends ViewStateModel {
  curAnimMsgId: string | null = null;
  private readonly queue = new Map<string, FloatEntity>();
  private timer?: ReturnType<typeof setTimeout>;

  get current() {
    return this.queue.get(this.curAnimMsgId ?? '');
  }

  initData() {
    this.addStop(() => clearTimeout(this.timer));
    this.on(ImLiveFloatMsgEvent, ({ msgID, customerNickName, operationName }) => {
      if (!msgID) return;
      this.queue.set(msgID, {
        customerNickName: maskName(customerNickName),
        operationName: operationName ?? '',
      });
      if (this.curAnimMsgId === null) this.startAnim();
    });
  }

  private startAnim() {
    const [next = null] = this.queue.keys();
    this.curAnimMsgId = next;
    this.notifyListeners();
    if (next === null) return;
    this.timer = setTimeout(() => {
      this.queue.delete(next);
      this.startAnim();
    }, FLOAT_TIME);
  }
}
