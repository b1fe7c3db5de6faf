/** The house on show, or its relatives, have changed. */
export class QueryEstateDetailEvent {}

/** The list of the user's houses has changed. */
export class OnlyQueryEstateListEvent {}

/** A house has been made, or has got its first family structure. */
export class ChangeEstateEvent {
  constructor(readonly estateId: number) {}
}

/** The rooms of the house on show are to be loaded anew. */
export class RefreshMineRoomEvent {}

/** The page of a house has been pulled to refresh. */
export class RefreshMineFinishedEvent {}
