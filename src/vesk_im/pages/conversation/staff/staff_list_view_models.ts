import { LogUtil } from '@/platform/log_util';
import { VeskApplication } from '@/vesk_base/vesk_application';

import type { ChatConversationEntity } from '../../../entity/chat/chat_conversation_entity';
import { GetCustomerQueueSizeEvent, UpdateUnReplyTimeEvent } from '../../../event/conversation_event';
import { imContext } from '../../../im_context';
import { BaseConversationViewModel } from '../base_conversation_view_model';
import { ConversationViewType } from '../conversation_view_type';

const MINUTE = 60_000;

const log = (text: string) => LogUtil.v(text, { tag: 'ConversationServiceTimerMixin' });

/** A list of the staff's chats. It keeps track of how long each customer has been waiting for an answer. */
abstract class StaffListViewModel extends BaseConversationViewModel {
  protected override readonly statusField = 'outerStatus';

  override start() {
    // Private chats have no waiting time.
    if (imContext.isServiceApp && this.viewType !== ConversationViewType.privateChat) this.startTimer();
    return super.start();
  }

  private startTimer() {
    log('开启计时');
    const timer = setInterval(() => this.tick(), MINUTE);
    this.addStop(() => {
      log('停止计时');
      clearInterval(timer);
    });
    this.on(UpdateUnReplyTimeEvent, event => this.updateUnReplyTime(event));
  }

  private tick() {
    log('逻辑判断是否需要进行刷新');
    if (!this.list.some(it => it.isShowCommunicationTimeout)) return;
    log('通知页面刷新');
    this.notifyListeners();
  }

  private async updateUnReplyTime({ groupId, senderId, time, isWithdraw }: UpdateUnReplyTimeEvent) {
    // Do not search `list`: its rows are stale if another page has reloaded the chats.
    const row = this.source.find(it => groupId && it.imGroupId === groupId);
    if (!row) return;
    const since = row.unReplyTime;
    if (!row.isOwnerOrRelativesAndFriends(senderId)) {
      if (!since || isWithdraw || !row.isResetUnReplyTime(senderId)) return;
      row.unReplyTime = 0;
    } else if (!since || time < since) {
      row.unReplyTime = time;
    } else if (isWithdraw && time === since) {
      // The first unanswered message was revoked. Only the server knows the next one; its reply updates the row.
      await this.app.getGroupConversationByGroupIdByApi(groupId!, { conversationEntity: row.conversation });
    } else return;
    this.notifyListeners();
  }
}

/** All chats, for staff other than the agents of the customer service. */
export class ConversationServiceOneViewModel extends StaffListViewModel {}

/** For agents: the customers who contact the customer service. */
export class ConversationServiceLeftViewModel extends StaffListViewModel {
  protected override get source() {
    return this.app.serviceLeftList;
  }

  protected override isPinned(row: ChatConversationEntity) {
    return row.isSystemNotice;
  }

  override refresh() {
    VeskApplication.eventBus.fire(new GetCustomerQueueSizeEvent());
    return super.refresh();
  }
}

/** For agents: all other chats. */
export class ConversationServiceRightViewModel extends StaffListViewModel {
  protected override get source() {
    return this.app.serviceRightList;
  }
}
