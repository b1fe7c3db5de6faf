import { ConversationTypeEnum } from '@/easy_im/entity/conversation_entity';
import { appLife } from '@/platform/app/app_life';
import { RefreshListViewStateModel } from '@/vesk_base/view_model/refresh_list_view_state_model';

import type { ChatConversationEntity } from '../../entity/chat/chat_conversation_entity';
import {
  ConversationListChangedEvent,
  ConversationListRefreshEvent,
  ServiceStatusChangedEvent,
  SyncServerEvent,
  SyncStatus,
} from '../../event/conversation_event';
import { imContext } from '../../im_context';
import { lastMessageOf } from '../../utils/im/unsent_messages';
import { VeskIMApplication } from '../../vesk_im_application';
import { ConversationViewType, handleConversations } from './conversation_view_type';

type Row = ChatConversationEntity;

const lastChange = ({ conversation }: Row) =>
  Math.max(lastMessageOf(conversation)?.timestamp ?? 0, conversation?.draftTimestamp ?? 0);

/** A sorted list of chats that follows their changes. All private chats are folded into one row. */
export abstract class BaseConversationViewModel extends RefreshListViewStateModel<Row> {
  protected readonly app = VeskIMApplication.instance;

  private sortTimer?: ReturnType<typeof setTimeout>;

  constructor(readonly viewType = ConversationViewType.polymerization) {
    super();
  }

  /** The field of a row that holds the state of its service. */
  protected abstract readonly statusField: 'serveStatus' | 'outerStatus';

  /** The chats of this list, before folding and sorting. */
  protected get source(): readonly Row[] {
    return this.app.conversationList ?? [];
  }

  /** Whether the row stays at the top, regardless of its date. */
  protected isPinned(_row: Row) {
    return false;
  }

  sortAndUpdateUI(rows: readonly Row[]): Row[] {
    return handleConversations(rows, this.viewType)
      .map(row => ({ row, rank: this.isPinned(row) ? Number.MAX_SAFE_INTEGER : lastChange(row) }))
      .sort((a, b) => b.rank - a.rank)
      .map(it => it.row);
  }

  protected override async loadData() {
    await imContext.ensureLogin?.();
    if (!(await this.app.getConversationList())) throw new Error('No chats');
    return this.sortAndUpdateUI(this.source);
  }

  /** Shows the chats that have loaded, and follows their changes from now on. */
  start() {
    this.on(ConversationListRefreshEvent, () => this.follow());
    this.on(
      SyncServerEvent,
      ({ status }) => status === SyncStatus.failed && !this.list.length && this.fail(),
    );
    this.on(ConversationListChangedEvent, event => this.isConcerned(event) && this.showRowsSoon());
    this.addStop(() => clearTimeout(this.sortTimer));
    this.on(ServiceStatusChangedEvent, event => this.changeStatus(event));
    // Times are shown relative to today, which may have changed while the app was in the background.
    this.addStop(appLife.listen(state => void (state === 'resumed' && this.notifyListeners())));
    return this.follow();
  }

  private async follow() {
    const { conversationList, syncStatus } = this.app;
    if (conversationList || syncStatus === SyncStatus.ended) return this.showRows();
    // These may still be the chats of the previous user.
    this.list = [];
    if (syncStatus === SyncStatus.failed) return this.fail();
    this.setBusy();
    if ((await this.checkNet()) && this.busy) this.setNoNet();
  }

  private fail() {
    this.setError('');
  }

  /** Redraws once for messages that arrive together, and only after their events, to keep the app responsive. */
  private showRowsSoon() {
    this.sortTimer ??= setTimeout(() => {
      this.sortTimer = undefined;
      if (this.app.conversationList) this.showRows();
    });
  }

  private showRows() {
    this.list = this.sortAndUpdateUI(this.source);
    if (this.list.length) this.setIdle();
    else this.setEmpty();
  }

  /** Whether an event may change this list. True for any private chat, since a single row stands for all of them. */
  private isConcerned({ conversations }: ConversationListChangedEvent) {
    if (conversations.some(it => it.type === ConversationTypeEnum.C2C)) return true;
    const groups = new Set(conversations.flatMap(it => it.groupID ?? []));
    return this.list.some(it => groups.has(it.imGroupId ?? ''));
  }

  private changeStatus({ groupId, userId, status }: ServiceStatusChangedEvent) {
    const rows = this.app.conversationList ?? [];
    // Look for the group first: a notice to the staff also names the customer, who may have a private chat as well.
    const row =
      rows.find(it => groupId && it.imGroupId === groupId) ?? rows.find(it => userId && it.userId === userId);
    if (!row) return;
    row[this.statusField] = status;
    this.showRows();
  }
}
