/** The visible house or its relatives have changed. */
export class QueryEstateDetailEvent {}

/** The list of the user's houses has changed. */
export class OnlyQueryEstateListEvent {}

/** A house was created, or its family structure was entered for the first time. */
export class ChangeEstateEvent {
  constructor(readonly estateId: number) {}
}

/** The rooms of the visible house have to reload. */
export class RefreshMineRoomEvent {}

/** The user has pulled the page of a house to refresh it. */
export class RefreshMineFinishedEvent {}
