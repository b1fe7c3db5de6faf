import type { ConversationEntity } from '@/easy_im/entity/conversation_entity';

/** For the staff's app: the last message of a chat has become another, so its waiting time begins anew. */
export class UpdateUnReplyTimeEvent {
  constructor(
    readonly groupId: string | null,
    readonly isWithdraw: boolean,
    readonly senderId: string | null,
    /** Milliseconds since the epoch. */
    readonly time: number,
  ) {}
}

export class NewConversationEvent {
  constructor(readonly conversations: ConversationEntity[]) {}
}

/** Rows have been changed in place; whoever shows them draws them again. */
export class ConversationListRefreshEvent {}

/** How many messages the user has not read. */
export class ImRedDotChangedEvent {
  constructor(readonly num: number) {}
}

/** Asks how many customers are waiting. */
export class GetCustomerQueueSizeEvent {}

/** The user is not in the group any more. */
export class CloseOrExitGroupEvent {
  constructor(readonly groupId: string | null) {}
}

export enum SyncStatus {
  begun = 0,
  ended = 1,
  failed = 2,
}

/** What the SDK's fetching of all chats has come to. */
export class SyncServerEvent {
  constructor(readonly status: SyncStatus) {}
}

/** Chats that have rows already have something new. */
export class ConversationListChangedEvent {
  constructor(readonly conversations: ConversationEntity[]) {}
}

/** How many customers are waiting. */
export class CustomerQueueSizeChangedEvent {
  constructor(readonly queueSize: number) {}
}

/** The service of a chat: 1 has begun, 2 has ended, 3 was cancelled, 4 waits for the customer's confirmation. */
export class ServiceStatusChangedEvent {
  constructor(
    readonly groupId: string | null,
    readonly userId: string | null,
    readonly status: number,
  ) {}
}

/** The unread messages of a customer-service agent: of customers who ask, and all others. */
export class ImServiceRedDotChangedEvent {
  constructor(
    readonly leftNum: number,
    readonly rightNum: number,
  ) {}
}
