/** The user's houses, relatives or plans have changed. */
export class RefreshMinePageEvent {}

export class RefreshPersonalBgImageEvent {}

/** Favourites have been removed. */
export class MineCaseRemoveEvent {}
