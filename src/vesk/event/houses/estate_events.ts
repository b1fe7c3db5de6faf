/** The house whose dashboard is open, or its list of relatives, has changed. */
export class QueryEstateDetailEvent {}

/** The list of the user's houses has changed. */
export class OnlyQueryEstateListEvent {}

/** A house was created, or its family structure was entered for the first time. */
export class ChangeEstateEvent {
  constructor(readonly estateId: number) {}
}

/** The rooms on the open dashboard have to reload. */
export class RefreshMineRoomEvent {}

/** Fired when a refresh of a house's dashboard starts, despite its name. */
export class RefreshMineFinishedEvent {}
