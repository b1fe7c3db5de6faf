import type { MessageEntity } from '@/easy_im/entity/message_entity';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { AppImClient } from '../../utils/im/app_im_client';
import { ImDateUtil } from '../../utils/im_date_util';
import { NoticeListViewModel } from './notice_list_view_model';

/** Notices that are loaded from the history of their chat. */
export class NoticeHistoryViewModel extends NoticeListViewModel<MessageEntity> {
  private isNoMore = false;

  /** The time above a notice; null if the previous notice came shortly before. */
  getMessageShowDateTime(index: number): string | null {
    const time = this.list[index]?.timestamp ?? null;
    return time === null ? null : ImDateUtil.getImShowDateTime(time, this.list[index + 1]?.timestamp);
  }

  protected override idOf({ msgID }: MessageEntity) {
    return msgID;
  }

  protected override handleNewMessage(message: MessageEntity) {
    this.addNewest(message);
    this.markAsRead();
  }

  protected override async loadData({ pageNum }: { pageNum: number }) {
    const oldest = this.list.at(-1);
    if (pageNum === 1 || !oldest) return this.loadHistory(null);
    if (oldest.seq === 1) {
      ToastUtil.show('以下为全部历史消息~');
      return [];
    }
    if (this.isNoMore) return [];
    const page = (await this.loadHistory(oldest.msgID)).filter(it => this.isNew(it));
    this.isNoMore = page.length < this.pageSize;
    return page;
  }

  private loadHistory(lastMsgID: string | null) {
    const userID = this.arg.conversationId;
    return AppImClient.instance.messageManager.getHistoryMessageList({ userID, lastMsgID });
  }
}
