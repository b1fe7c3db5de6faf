import type { ConversationEntity } from '@/easy_im/entity/conversation_entity';
import type { Unsubscribe } from '@/platform/emitter';
import { ask } from '@/vesk_base/api/ask';
import { VeskApplication } from '@/vesk_base/vesk_application';

import { GetConversationListApi, GetServiceConversationListApi } from './api/conversation_apis';
import { BusinessType } from './config/vesk_im_config';
import {
  byId,
  countUnread,
  customerGroupRows,
  customerRows,
  ofType,
  type SdkChats,
  serviceRow,
  staffPersonRows,
  staffServiceRows,
} from './conversation_rows';
import type { ChatConversationEntity } from './entity/chat/chat_conversation_entity';
import { ConversationResEntity } from './entity/chat/chat_group_entities';
import {
  ConversationListRefreshEvent,
  ImRedDotChangedEvent,
  ImServiceRedDotChangedEvent,
  SyncStatus,
} from './event/conversation_event';
import { imContext } from './im_context';
import { listenToImEvents } from './im_event_handlers';
import { AppImClient } from './utils/im/app_im_client';
import { chats } from './utils/im/chats';
import { forgetUnsent } from './utils/im/unsent_messages';

type Rows = ChatConversationEntity[];

const { service, customerService } = BusinessType;

/**
 * The list of chats: combines the platform's groups with the SDK's conversations. Its rows are shared and change in
 * place, which `ConversationListRefreshEvent` announces.
 */
export class VeskIMApplication {
  static readonly instance = new VeskIMApplication();

  /** All chats. Null until they have been loaded. */
  conversationList: Rows | null = null;
  serviceGroupList: Rows = [];
  customerServiceGroupList: Rows = [];
  /** For customer service agents: chats of customers with the customer service (left), and all others (right). */
  serviceLeftList: Rows = [];
  serviceRightList: Rows = [];
  /** The state of the SDK's sync. It counts as ended only when the rows have been loaded, too. */
  syncStatus: SyncStatus | null = null;

  /** True if the user may write quotations. */
  quotationAuthorized = false;
  /** Maps the id of a group to the time in milliseconds at which the agent has accepted its customer. */
  readonly acceptTimes = new Map<string, number>();
  /** True after a payment in a live room: the floating window then stays open when the room becomes visible again. */
  setNoHideDragLive = false;

  private stopListening: Unsubscribe | null = null;
  private resets = 0;
  private running: Promise<unknown> = Promise.resolve();
  private next: Promise<Rows | null> | null = null;

  constructor() {
    chats.current = this;
  }

  /** True if the chats have never loaded and the last attempt has failed. New messages would then not be shown. */
  get hasNeverLoaded() {
    return !this.conversationList && this.syncStatus === SyncStatus.failed;
  }

  addEventBusListener() {
    this.stopListening ??= listenToImEvents(this);
  }

  removeEventBusListener() {
    this.stopListening?.();
    this.stopListening = null;
  }

  /** Clears all data of the user. */
  reset() {
    this.resets++;
    this.running = Promise.resolve();
    this.next = null;
    this.quotationAuthorized = false;
    this.syncStatus = null;
    this.conversationList = null;
    this.serviceLeftList = [];
    this.serviceRightList = [];
    this.serviceGroupList = [];
    this.customerServiceGroupList = [];
    this.acceptTimes.clear();
    AppImClient.instance.conversationCache.clear();
    forgetUnsent();
    VeskApplication.eventBus.fire(new ImRedDotChangedEvent(0));
    VeskApplication.eventBus.fire(new ConversationListRefreshEvent());
  }

  /** Returns a function to be called after waiting for a reply: it tells whether the same user is still signed in. */
  watchUser(): () => boolean {
    const { resets } = this;
    const { tid } = imContext;
    return () => resets === this.resets && tid === imContext.tid;
  }

  /**
   * Loads all rows. Returns null after a failure, and keeps the old rows. Calls during a load share one further load,
   * which starts afterwards: the running one may miss the latest changes.
   */
  getConversationList(): Promise<Rows | null> {
    this.next ??= this.running.then(() => {
      this.next = null;
      const load = this.load();
      this.running = load.catch(() => {});
      return load;
    });
    return this.next;
  }

  private async load(): Promise<Rows | null> {
    const { tid, isUserApp, isServiceApp } = imContext;
    if (!tid || (!isUserApp && !isServiceApp)) return [];
    const isSameUser = this.watchUser();
    const rows = await (isUserApp ? this.loadCustomerRows() : this.loadStaffRows());
    if (!rows || !isSameUser()) return null;
    // The SDK may have reported newer conversations during the load.
    const { conversationCache } = AppImClient.instance;
    for (const row of rows)
      row.conversation = conversationCache.get(row.conversation?.conversationID ?? '') ?? row.conversation;
    this.conversationList = rows;
    this.splitList(rows);
    this.caculateUnreadNum();
    return rows;
  }

  private async loadCustomerRows() {
    const { success, result } = await ask(new GetConversationListApi());
    return success ? customerRows(result ?? new ConversationResEntity(), await getSdkChats()) : null;
  }

  private async loadStaffRows() {
    const sdk = await getSdkChats();
    const joined = new Set(sdk.joinedGroups.map(it => it.groupID));
    const imGroupIdList = sdk.conversations.map(it => it.groupID).filter(it => it && joined.has(it));
    const services = imGroupIdList.length ? await getServices({ imGroupIdList }) : [];
    return services && [...staffPersonRows(sdk.conversations), ...staffServiceRows(services, sdk)];
  }

  /** Removes a group that the user has left. */
  removeGroup(groupId: string | null) {
    const others = (rows: Rows) => rows.filter(it => !groupId || it.imGroupId !== groupId);
    this.conversationList = this.conversationList && others(this.conversationList);
    this.serviceGroupList = others(this.serviceGroupList);
    this.customerServiceGroupList = others(this.customerServiceGroupList);
    this.serviceLeftList = others(this.serviceLeftList);
    this.serviceRightList = others(this.serviceRightList);
  }

  /** Sorts rows into the lists that the pages show. */
  private splitList(rows: Rows) {
    this.serviceGroupList = ofType(rows, service);
    this.customerServiceGroupList = ofType(rows, customerService);
    if (!imContext.isCustomerServiceRole) return;
    this.serviceLeftList = [...this.customerServiceGroupList];
    this.serviceRightList = rows.filter(it => it.businessType !== customerService);
  }

  /** Fires an event with the number of unread messages. */
  caculateUnreadNum() {
    const rows = this.conversationList;
    if (!rows) return;
    const all = countUnread(rows);
    if (!imContext.isCustomerServiceRole) return VeskApplication.eventBus.fire(new ImRedDotChangedEvent(all));
    const left = countUnread(ofType(rows, customerService));
    VeskApplication.eventBus.fire(new ImServiceRedDotChangedEvent(left, all - left));
  }

  /** Loads the customer's groups of one type, and adds missing ones to the lists. Returns null after a failure. */
  async getUserGroupConversationByApi(businessType: BusinessType): Promise<Rows | null> {
    const isSameUser = this.watchUser();
    const { success, result: reply } = await ask(new GetConversationListApi(), { businessType });
    if (!success) return null;
    const rows = customerGroupRows(reply?.chatGroupBusinessDTOList ?? [], await getSdkChats());
    if (!isSameUser()) return [];
    for (const row of rows) {
      this.keep(this.conversationList, row);
      if (row.businessType === service) this.keep(this.serviceGroupList, row);
      if (row.businessType === customerService) this.keep(this.customerServiceGroupList, row);
    }
    return rows;
  }

  /** Loads one group of the staff. If the list already contains it, only its row's waiting time is updated. */
  async getGroupConversationByGroupIdByApi(
    groupId: string,
    { conversationEntity = null }: { conversationEntity?: ConversationEntity | null } = {},
  ): Promise<ChatConversationEntity | null> {
    const isSameUser = this.watchUser();
    const [entry] = (await getServices({ imGroupIdList: [groupId] })) ?? [];
    if (!entry || !isSameUser()) return null;
    const row = serviceRow(entry, conversationEntity);
    const known = this.conversationList?.find(it => it.imGroupId && it.imGroupId === row.imGroupId);
    if (known) {
      known.unReplyTime = row.unReplyTime;
      return known;
    }
    if (imContext.isUserApp) this.serviceGroupList.push(row);
    else if (imContext.isCustomerServiceRole)
      (row.businessType === customerService ? this.serviceLeftList : this.serviceRightList).push(row);
    this.conversationList?.push(row);
    return row;
  }

  /** Search of the staff's app. Private chats are searched by name here, services by the server. */
  async searchConversationList(keyword: string): Promise<Rows> {
    if (!imContext.tid || !imContext.isServiceApp) return [];
    const conversations = await AppImClient.instance.conversationManager.getConversationList();
    const people = staffPersonRows(conversations.filter(it => it.showName?.includes(keyword)));
    const services = await getServices({ keyWord: keyword });
    if (!services && !people.length) throw new Error('No services');
    const known = byId(conversations, it => it.groupID);
    return [
      ...people,
      ...(services ?? []).map(it => serviceRow(it, known.get(it.chatGroupBusinessDTO?.imGroupId ?? ''))),
    ];
  }

  getConversation = (groupID: string) =>
    AppImClient.instance.conversationManager.getConversation({ groupID });
  getGroupMemberList = (groupID: string) => AppImClient.instance.groupManager.getGroupMemberList({ groupID });
  getUserInfo = (userID: string) => AppImClient.instance.userManager.getUserInfo(userID);

  private keep(list: Rows | null, row: ChatConversationEntity) {
    if (!list?.some(it => it.id === row.id)) list?.push(row);
  }
}

async function getServices({
  imGroupIdList = null as (string | null)[] | null,
  keyWord = null as string | null,
}) {
  const { success, result } = await ask(new GetServiceConversationListApi(), {
    imGroupIdList,
    keyWord,
  });
  return success ? (result ?? []) : null;
}

async function getSdkChats(): Promise<SdkChats> {
  const { conversationManager, groupManager } = AppImClient.instance;
  const [joinedGroups, conversations] = await Promise.all([
    groupManager.getJoinedGroupList(),
    conversationManager.getConversationList(),
  ]);
  return { joinedGroups, conversations };
}
