/** How far an application to be a designer has come. */
export class NotifyDesignerSettleInStatusChangedEvent {}

/** The right to enter the message service has been renewed. */
export class NewUserSigEvent {
  constructor(readonly userSig: string) {}
}

/** Asks for the list of chats to be loaded again. */
export class RefreshConversationListEvent {}

/** The user has hung up a private live room that a call had led to. */
export class LiveClosePrivateLiveEvent {}

/** Asks the host to go back to its first page. */
export class VeskIMPop2RootEvent {}

/** An order has been made or cancelled, or money is owed for it. */
export class NotifyOrderStatusChangedEvent {}

/** A service has begun or ended, or has come to another stage. */
export class NotifyServerStatusChangedEvent {}
