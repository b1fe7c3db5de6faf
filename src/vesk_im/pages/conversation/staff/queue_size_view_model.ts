import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

import { CustomerAcceptApi, GetQueueSizeApi } from '../../../api/customer_service_apis';
import { CustomerQueueSizeChangedEvent, GetCustomerQueueSizeEvent } from '../../../event/conversation_event';
import { VeskIMApplication } from '../../../vesk_im_application';

/** Milliseconds for which the button stays disabled, until the chat with the accepted customer is in the list. */
const ARRIVAL_TIME = 1000;

/** The number of customers who wait for an agent, and the button that accepts the next one. */
export class QueueSizeViewModel extends ViewStateModel {
  queueSize = 0;
  isCustomerAccepting = false;

  /** Counts requests and notices, so that a late reply does not replace a newer queue size. */
  private news = 0;
  private arrival?: ReturnType<typeof setTimeout>;

  start() {
    this.on(CustomerQueueSizeChangedEvent, ({ queueSize }) => this.setQueueSize(queueSize));
    this.on(GetCustomerQueueSizeEvent, () => this.getQueueSize());
    this.addStop(() => clearTimeout(this.arrival));
    return this.getQueueSize();
  }

  async getQueueSize() {
    const question = ++this.news;
    const { success, result } = await this.ask(new GetQueueSizeApi());
    if (success && question === this.news) this.setQueueSize(result ?? 0);
  }

  async customerAccept() {
    if (this.isCustomerAccepting) return;
    this.setAccepting(true);
    const { success, result: groupId } = await this.ask(new CustomerAcceptApi());
    if (this.disposed) return;
    if (success) {
      if (groupId) VeskIMApplication.instance.acceptTimes.set(groupId, Date.now());
      this.arrival = setTimeout(() => {
        ToastUtil.showPositiveToast('恭喜您，接单成功〜');
        this.setAccepting(false);
      }, ARRIVAL_TIME);
    } else this.setAccepting(false);
    await this.getQueueSize();
  }

  private setQueueSize(queueSize: number) {
    this.news++;
    this.queueSize = queueSize;
    this.notifyListeners();
  }

  private setAccepting(isAccepting: boolean) {
    this.isCustomerAccepting = isAccepting;
    this.notifyListeners();
  }
}
