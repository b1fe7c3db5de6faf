/** The connection to the message service has been established, or has failed. */
export class ConnectEvent {
  constructor(readonly isConnected: boolean) {}
}

export class UserSigExpiredEvent {}

/** The account has signed in on another device. */
export class KickedOfflineEvent {}

/** The user's own profile at the message service has changed. */
export class UserUpdateEvent {
  constructor(
    readonly faceUrl: string | null,
    readonly nickName: string | null,
  ) {}
}
