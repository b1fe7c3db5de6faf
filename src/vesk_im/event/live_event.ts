import type { RollLiveItem, RollLiveOnePageResEntity } from '../entity/roll_live_entity';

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

/** A public live room goes out of sight, and asks for the floating window to go on with its picture. */
export class ShowLiveWindowEvent {
  constructor(
    readonly onePageData: RollLiveOnePageResEntity | null,
    readonly item: RollLiveItem | null,
    readonly groupId: string | null,
    readonly currentType: number | null,
    readonly typeList: number[],
    readonly routeName: string,
    /** The room stays open below another page; false when the user has left it. */
    readonly isPagePushShow: boolean,
  ) {}
}

/** The public live room shows again. */
export class HiddenLiveWindowEvent {}

/** The player of the public live room has a picture. */
export class VideoPlayerInitializedEvent {}

/** Silences the player of the public live room, or lets it be heard again. */
export class ImPublicVoiceMute {
  constructor(readonly mute: boolean) {}
}
