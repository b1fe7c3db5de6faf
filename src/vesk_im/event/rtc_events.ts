/** Shows a short text on the call's page for `stayTime` milliseconds. */
export class IMRtcTipEvent {
  constructor(
    readonly tip: string,
    readonly stayTime: number,
  ) {}
}

// Events in the real-time room of a call.

export class CurrentUserEnterRoomEvent {}
export class CurrentUserExitRoomEvent {}
export class RemoteUserEnterRoomEvent {}
export class UserVideoAvailableEvent {}

export class UserAudioAvailableEvent {
  constructor(
    readonly userId: string,
    readonly available: boolean,
  ) {}
}

export class RemoteUserLeaveRoomEvent {
  constructor(readonly userId: string) {}
}
