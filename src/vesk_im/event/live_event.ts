/** A private live room opens, so other pictures make way. */
export class PrivatePageEnterEvent {}

/** The host of a private live room has come or gone. */
export class PrivateAnchorOffEvent {
  constructor(
    readonly userId: string | null,
    readonly groupId: string | null,
    readonly stopped: boolean,
  ) {}
}
