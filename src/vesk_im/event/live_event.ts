import type { RollLiveItem, RollLiveOnePageResEntity } from '../entity/live/roll_live_entity';

/** A private live room opens, so other videos have to stop. */
export class PrivatePageEnterEvent {}

/** A host has opened or closed a private live room. If both ids are null, all private live rooms have to close. */
export class PrivateAnchorOffEvent {
  constructor(
    readonly userId: string | null,
    readonly groupId: string | null,
    readonly stopped: boolean,
  ) {}
}

/** A public live room is covered or closed, and asks the floating window to continue its video. */
export class ShowLiveWindowEvent {
  constructor(
    readonly onePageData: RollLiveOnePageResEntity | null,
    readonly item: RollLiveItem | null,
    readonly groupId: string | null,
    readonly currentType: number | null,
    readonly typeList: number[],
    readonly routeName: string,
    /** True if the room stays open below another page, false if the user has left it. */
    readonly isPagePushShow: boolean,
  ) {}
}

/** The public live room is visible again, so the floating window has to close. */
export class HiddenLiveWindowEvent {}

/** The player of the public live room shows a picture. */
export class VideoPlayerInitializedEvent {}

/** The feed has come to rest on this live, so its room now joins its chat group. */
export class UpdateLiveConfigEvent {
  constructor(readonly item: RollLiveItem) {}
}

/** A public live is over. `liveId` is not the `roomId` of its room. */
export class LiveEndEvent {
  constructor(readonly liveId: number | null) {}
}

/** Locks or unlocks the feed: a user who is in the queue or co-streaming cannot swipe to another room. */
export class CanScrollRollLiveEvent {
  constructor(readonly canScroll: boolean) {}
}

/** A viewer of the room is about to buy something. */
export class ImLiveFloatMsgEvent {
  constructor(
    readonly msgID: string | null,
    readonly customerNickName: string | null,
    readonly operationName: string | null,
  ) {}
}

/** The user has opened a product of the room's shop. */
export class LiveProductClick {}

/** The first page of the room's shop has loaded; `length` is the number of rows on all pages. */
export class LiveStoreListEvent {
  constructor(readonly length: number) {}
}

/** The anchor shows the external video `url` or, if `url` is empty, the room's own stream again. */
export class ImPublicLiveChange {
  constructor(readonly url: string) {}
}

/** The anchor has changed the layout of the room's video. */
export class ImVideoChangeTypeEvent {
  constructor(readonly type: string) {}
}

/** The host has stopped sharing the screen. */
export class HostCloseSubStreamEvent {}

export enum IMLianMaiType {
  /** The anchor invites the user. */
  TYPE_APPLICATION = 'TYPE_APPLICATION',
  /** The anchor withdraws the invitation. */
  TYPE_CANCEL = 'TYPE_CANCEL',
  /** The anchor hangs up. */
  TYPE_HANGUP = 'TYPE_HANGUP',
  /** The anchor removes the user from the queue. */
  TYPE_LETGO = 'TYPE_LETGO',
  TYPE_SELF_APPLICATION_SUCCESS = 'TYPE_SELF_APPLICATION_SUCCESS',
  TYPE_SELF_CANCEL = 'TYPE_SELF_CANCEL',
  TYPE_SELF_HANGUP = 'TYPE_SELF_HANGUP',
  /** The user wants to see the queue. */
  TYPE_CHECK_WAIT = 'TYPE_CHECK_WAIT',
  /** The account has signed in on another device, which ends the room here. */
  TYPE_ANCHOR_EXIT = 'TYPE_ANCHOR_EXIT',
}

/** A step of co-streaming. */
export class IMLianMaiEvent {
  constructor(readonly type: IMLianMaiType) {}
}

export enum IMLianMaiMoreType {
  TYPE_AUDIO = 'TYPE_AUDIO',
  TYPE_VIEDO = 'TYPE_VIEDO',
  /** Its value is true for the front camera, and false for the back camera. */
  TYPE_CAMERA = 'TYPE_CAMERA',
}

/** A switch of the co-streamer's menu, with its new state. */
export class IMLianMaiMoreEvent {
  constructor(
    readonly type: IMLianMaiMoreType,
    readonly value: boolean,
  ) {}
}

export enum IMPrivateType {
  TYPE_AUDIO = 'TYPE_AUDIO',
  TYPE_VIEDO = 'TYPE_VIEDO',
  TYPE_CAMERA = 'TYPE_CAMERA',
  /** Whether there is a shared screen that the user can mark. */
  TYPE_REMARK = 'TYPE_REMARK',
}

/** A switch of a private live room, with its new state. */
export class IMPrivateEvent {
  constructor(
    readonly type: IMPrivateType,
    readonly value: boolean,
  ) {}
}

/** The shared screen of a private live room enters or leaves full screen. */
export class ConnectAllScreenEvent {
  constructor(readonly isFullScreen: boolean) {}
}
