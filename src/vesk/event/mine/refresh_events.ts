/** The user's houses, relatives or plans have changed. */
export class RefreshMinePageEvent {}

/** Favourites have been removed. */
export class MineCaseRemoveEvent {}
