/** The user's houses, their relatives or their renovation plans have changed. */
export class RefreshMinePageEvent {}

/** Favourites have been removed. */
export class MineCaseRemoveEvent {}
