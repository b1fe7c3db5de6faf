import type { ConversationEntity } from '@/easy_im/entity/conversation_entity';
import { GroupChangedInfoTypeEnum as GroupChange } from '@/easy_im/entity/group_entity';
import type { Unsubscribe } from '@/platform/emitter';
import { LogUtil } from '@/platform/log_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';

import { BusinessType } from './config/vesk_im_config';
import { isLiveAccount, isShownToCustomer } from './conversation_rows';
import { RefreshConversationListEvent } from './event/channel_event';
import { ConnectEvent, UserSigExpiredEvent } from './event/connection_event';
import {
  CloseOrExitGroupEvent,
  ConversationListChangedEvent,
  ConversationListRefreshEvent,
  NewConversationEvent,
  SyncServerEvent,
  SyncStatus,
} from './event/conversation_event';
import {
  CustomerGroupCreatedEvent,
  CustomerGroupDismissedEvent,
  GroupInfoChangedEvent,
} from './event/group_event';
import { ReceiveServerOrGroupStatusChangedEvent } from './event/message_event';
import { imContext } from './im_context';
import { listenToCallEvents } from './pages/calls/call_events';
import { UserSignature } from './user_signature';
import { AppImClient } from './utils/im/app_im_client';
import type { VeskIMApplication } from './vesk_im_application';
import { ConnectNotifier } from './view_model/connect_notifier';

/** Milliseconds after an agent has accepted a customer in which the customer's new chat is marked as read. */
const ACCEPT_TIME = 3000;

const refresh = () => VeskApplication.eventBus.fire(new ConversationListRefreshEvent());

/** Keeps the list of chats up to date while the user is signed in. */
export function listenToImEvents(app: VeskIMApplication): Unsubscribe {
  const stops: Unsubscribe[] = [];

  function on<E extends object>(type: new (...args: never[]) => E, handle: (event: E) => unknown) {
    const run = async (event: E) => handle(event);
    stops.push(VeskApplication.eventBus.on(type, event => void run(event).catch(error => LogUtil.e(error))));
  }

  async function reload() {
    await app.getConversationList();
    refresh();
  }

  const rowOf = (groupID: string | null, userID: string | null = null) =>
    app.conversationList?.find(
      ({ conversation }) =>
        (groupID && conversation?.groupID === groupID) || (userID && conversation?.userID === userID),
    );

  on(ConnectEvent, ({ isConnected }) => (ConnectNotifier.instance.isConnected = isConnected));

  on(UserSigExpiredEvent, () => UserSignature.renew(app.watchUser()));

  on(SyncServerEvent, async ({ status }) => {
    if (status !== SyncStatus.ended) return (app.syncStatus = status);
    const isSameUser = app.watchUser();
    const loaded = await app.getConversationList().then(
      rows => (rows ? SyncStatus.ended : SyncStatus.failed),
      error => {
        LogUtil.e(error);
        return SyncStatus.failed;
      },
    );
    if (!isSameUser()) return;
    app.syncStatus = loaded;
    refresh();
  });

  on(NewConversationEvent, async ({ conversations }) => {
    const isShown = imContext.isUserApp
      ? isShownToCustomer
      : ({ userID }: ConversationEntity) => !isLiveAccount(userID);
    const shown = conversations.filter(isShown);
    const [first] = shown;
    if (!first) return;
    const acceptTime = app.acceptTimes.get(first.groupID ?? '') ?? 0;
    const isAccepted = shown.length === 1 && Date.now() - acceptTime < ACCEPT_TIME;
    if (!imContext.isServiceApp || !imContext.isCustomerServiceRole || !isAccepted) return reload();

    const groupID = first.groupID!;
    first.unreadCount = 0;
    void AppImClient.instance.messageManager.markMessageAsRead({ groupID }).catch(error => LogUtil.e(error));
    const row = await app.getGroupConversationByGroupIdByApi(groupID, { conversationEntity: first });
    if (!row) return ToastUtil.showNegativeToast('获取会话信息失败，请下拉刷新页面〜');
    refresh();
    app.caculateUnreadNum();
  });

  on(ConversationListChangedEvent, ({ conversations }) => {
    // The list has never loaded, so the new message would not be shown anywhere.
    if (app.hasNeverLoaded) return reload();
    const changed = new Map(conversations.map(it => [it.conversationID, it]));
    for (const row of app.conversationList ?? []) {
      const id = row.conversation?.conversationID;
      if (id && changed.has(id)) row.conversation = changed.get(id)!;
    }
    app.caculateUnreadNum();
  });

  on(ReceiveServerOrGroupStatusChangedEvent, ({ groupId, userId, status, serveStatus }) => {
    if (!app.conversationList) return;
    const row = rowOf(groupId, userId);
    if (!row) return reload();
    row.status = status ?? row.status;
    row.serveStatus = serveStatus ?? row.serveStatus;
    refresh();
  });

  on(CloseOrExitGroupEvent, ({ groupId }) => {
    app.removeGroup(groupId);
    refresh();
    app.caculateUnreadNum();
  });

  on(GroupInfoChangedEvent, ({ groupId, changeInfoList }) => {
    if (!app.conversationList) return;
    const row = rowOf(groupId);
    if (!row) return reload();
    const { conversation, groupInfo } = row;
    for (const { type, value } of changeInfoList) {
      if (type === GroupChange.Name) {
        row.name = value;
        if (conversation) conversation.showName = value;
        if (groupInfo) groupInfo.groupName = value;
      } else if (type === GroupChange.Introduction) {
        row.introduction = value;
        if (groupInfo) groupInfo.introduction = value;
      } else if (type === GroupChange.Notification) {
        row.notification = value;
        if (groupInfo) groupInfo.notification = value;
      }
    }
    refresh();
  });

  stops.push(listenToCallEvents());

  /** The row of the customer's chat with the customer service. Loads it if it is missing. */
  async function customerServiceRow() {
    if (!app.customerServiceGroupList.length)
      await app.getUserGroupConversationByApi(BusinessType.customerService);
    return app.customerServiceGroupList[0];
  }

  on(CustomerGroupCreatedEvent, async ({ groupId }) => {
    const row = await customerServiceRow();
    if (row) row.conversation = await app.getConversation(groupId);
    refresh();
    app.caculateUnreadNum();
  });

  on(CustomerGroupDismissedEvent, async () => {
    const row = await customerServiceRow();
    if (row) row.conversation = null;
    refresh();
    app.caculateUnreadNum();
  });

  on(RefreshConversationListEvent, reload);

  return () => stops.forEach(stop => stop());
}
