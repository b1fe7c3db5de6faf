import type { ConversationEntity } from '@/easy_im/entity/conversation_entity';

/** For the staff's app: the last message of a chat has changed, and with it perhaps the customer's waiting time. */
export class UpdateUnReplyTimeEvent {
  constructor(
    readonly groupId: string | null,
    readonly isWithdraw: boolean,
    readonly senderId: string | null,
    /** Timestamp in milliseconds. */
    readonly time: number,
  ) {}
}

export class NewConversationEvent {
  constructor(readonly conversations: ConversationEntity[]) {}
}

/** Rows have been changed in place, so the lists of chats have to be drawn again. */
export class ConversationListRefreshEvent {}

/** The number of unread messages has changed. */
export class ImRedDotChangedEvent {
  constructor(readonly num: number) {}
}

/** Asks to load the number of waiting customers again. */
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

/** The status of the SDK's sync of all chats has changed. */
export class SyncServerEvent {
  constructor(readonly status: SyncStatus) {}
}

/** Chats that the list already contains have changed. */
export class ConversationListChangedEvent {
  constructor(readonly conversations: ConversationEntity[]) {}
}

/** The number of waiting customers has changed. */
export class CustomerQueueSizeChangedEvent {
  constructor(readonly queueSize: number) {}
}

/**
 * The state of a chat's service: 1 has begun, 2 has ended, 3 was cancelled, 4 waits for the customer's confirmation.
 */
export class ServiceStatusChangedEvent {
  constructor(
    readonly groupId: string | null,
    readonly userId: string | null,
    readonly status: number,
  ) {}
}

/** The unread messages of an agent: those to the customer service, and those in all other chats. */
export class ImServiceRedDotChangedEvent {
  constructor(
    readonly leftNum: number,
    readonly rightNum: number,
  ) {}
}
