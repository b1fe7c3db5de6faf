/** The status of the user's application to become a designer has changed. */
export class NotifyDesignerSettleInStatusChangedEvent {}

/** The signature for the login to the message service has been renewed. */
export class NewUserSigEvent {
  constructor(readonly userSig: string) {}
}

/** Asks for the list of chats to be loaded again. */
export class RefreshConversationListEvent {}

/** The user has hung up in a private live room that was opened from an invitation. */
export class LiveClosePrivateLiveEvent {}

/** Asks the app to go back to its root page. */
export class VeskIMPop2RootEvent {}

/** An order has been placed or cancelled, or a payment for it is due. */
export class NotifyOrderStatusChangedEvent {}

/** A service has begun or ended, or has come to another stage. */
export class NotifyServerStatusChangedEvent {}
