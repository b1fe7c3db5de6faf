import type { RollLiveItem, RollLiveOnePageResEntity } from '../entity/live/roll_live_entity';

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

/** The feed has come to rest on this live. */
export class UpdateLiveConfigEvent {
  constructor(readonly item: RollLiveItem) {}
}

/** A public live is over. Its id is not that of its room. */
export class LiveEndEvent {
  constructor(readonly liveId: number | null) {}
}

/** Who waits for the anchor or is on the air cannot swipe to another room. */
export class CanScrollRollLiveEvent {
  constructor(readonly canScroll: boolean) {}
}

/** Somebody in the room is about to buy. */
export class ImLiveFloatMsgEvent {
  constructor(
    readonly msgID: string | null,
    readonly customerNickName: string | null,
    readonly operationName: string | null,
  ) {}
}

/** The user has opened a product of the room's shop. */
export class LiveProductClick {}

/** The first page of the room's shop has come; `length` counts the rows of all pages. */
export class LiveStoreListEvent {
  constructor(readonly length: number) {}
}

/** The room's picture comes from elsewhere now; an empty address ends that. */
export class ImPublicLiveChange {
  constructor(readonly url: string) {}
}

/** How the anchor has put the room's picture together. */
export class ImVideoChangeTypeEvent {
  constructor(readonly type: string) {}
}

/** The host shares the screen no longer. */
export class HostCloseSubStreamEvent {}

export enum IMLianMaiType {
  /** The anchor invites the user. */
  TYPE_APPLICATION = 'TYPE_APPLICATION',
  /** The anchor takes the invitation back. */
  TYPE_CANCEL = 'TYPE_CANCEL',
  /** The anchor hangs up. */
  TYPE_HANGUP = 'TYPE_HANGUP',
  /** The anchor takes the user out of the queue. */
  TYPE_LETGO = 'TYPE_LETGO',
  TYPE_SELF_APPLICATION_SUCCESS = 'TYPE_SELF_APPLICATION_SUCCESS',
  TYPE_SELF_CANCEL = 'TYPE_SELF_CANCEL',
  TYPE_SELF_HANGUP = 'TYPE_SELF_HANGUP',
  /** The user wants to see the queue. */
  TYPE_CHECK_WAIT = 'TYPE_CHECK_WAIT',
  /** Another device has taken the account, which ends the room here. */
  TYPE_ANCHOR_EXIT = 'TYPE_ANCHOR_EXIT',
}

/** A step of co-streaming. */
export class IMLianMaiEvent {
  constructor(readonly type: IMLianMaiType) {}
}

export enum IMLianMaiMoreType {
  TYPE_AUDIO = 'TYPE_AUDIO',
  TYPE_VIEDO = 'TYPE_VIEDO',
  /** True is the front camera. */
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
  /** Whether there is a shared screen to put marks on. */
  TYPE_REMARK = 'TYPE_REMARK',
}

/** A switch of a private live room, with its new state. */
export class IMPrivateEvent {
  constructor(
    readonly type: IMPrivateType,
    readonly value: boolean,
  ) {}
}

/** The shared screen of a private live room fills the phone's, or no longer. */
export class ConnectAllScreenEvent {
  constructor(readonly isFullScreen: boolean) {}
}
