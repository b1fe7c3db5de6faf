import type { MessageEntity } from '@/easy_im/entity/message_entity';

import { NewMessageEvent } from '../../event/message_event';
import { AppImClient } from '../../utils/im/app_im_client';
import { ChatPageRefreshListViewStateModel } from '../../view_model/chat_page_refresh_list_view_state_model';
import type { NoticeChatArg } from './routes';

/** The notices that one of the platform's accounts has sent to the user, newest first. */
export abstract class NoticeListViewModel<T> extends ChatPageRefreshListViewStateModel<T> {
  constructor(protected readonly arg: NoticeChatArg) {
    super();
  }

  /** Called for new messages from the account whose notices the list shows, and for no others. */
  protected abstract handleNewMessage(message: MessageEntity): void;

  /** Loads the notices, and adds new ones from then on. Call this once, when the page opens. */
  start() {
    this.on(NewMessageEvent, ({ message }) => {
      if (message.userID === this.arg.conversationId) this.handleNewMessage(message);
    });
    this.markAsRead();
    return this.initData();
  }

  override async initData() {
    this.setBusy();
    if (await this.checkNet()) this.setNoNet();
    else await this.refresh();
  }

  protected markAsRead() {
    AppImClient.instance.messageManager
      .markMessageAsRead({ userID: this.arg.conversationId })
      .catch((error: unknown) => this.logFailure('NoticeListViewModel markAsRead', error));
  }

  protected isNew(entry: T) {
    return !this.list.some(it => this.idOf(it) === this.idOf(entry));
  }

  /** Adds a new entry, unless a page that was loading at the same time has brought it already. */
  protected addNewest(entry: T) {
    if (!this.isNew(entry)) return;
    this.list = [entry, ...this.list];
    this.setIdle();
  }
}
