import { bool, int, list, one, optional, record, text } from '@/vesk_base/entity/record';

/** The type of an item in the live feed. */
export enum MediaType {
  live = 1,
  replay = 2,
}

/** The host of a live. */
class Anchor extends record({
  id: int,
  avatar: text,
  name: text,
  nickname: text,
  gender: int,
  phone: text,
  backgroundImg: text,
}) {}

/** A running live. It has three different ids: `liveId` for the live, `id` for the item of the feed, and `roomId`. */
export class RoomLiveMediaVO extends record({
  liveId: int,
  anchor: optional(one(() => Anchor)),
  anchorJob: text,
  onLineCount: int,
  queueCount: int,
  topOne: bool,
  intro: text,
  coverImg: text,
  liveStartTime: int,
  /** The stream that lists play as a preview without sound. */
  livePreview: text,
  typeTag: text,
  designerId: int,
  id: int,
  roomId: int,
  meidaType: int,
  type: int,
  typeName: text,
  title: text,
  thumbnail: text,
  scaleImg: text,
  startTime: text,
  videoUrl: text,
  recommend: bool,
  recommendSort: int,
}) {}

/** The recording of a live that is over. */
export class RoomVideoMediaVO extends record({
  link: text,
  viewsCount: int,
  likeCount: int,
  skuCount: int,
  commentCount: int,
  visitorsCount: int,
  anchor: optional(one(() => Anchor)),
  id: int,
  roomId: int,
  meidaType: int,
  type: int,
  typeName: text,
  title: text,
  thumbnail: text,
  scaleImg: text,
  startTime: int,
  videoUrl: text,
  recommend: bool,
  recommendSort: int,
}) {}

export class RollLiveItem extends record({
  mediaType: int,
  roomLiveMediaVO: optional(one(() => RoomLiveMediaVO)),
  roomVideoMediaVO: optional(one(() => RoomVideoMediaVO)),
}) {
  get isLive() {
    return this.mediaType === MediaType.live;
  }

  /** The live or the recording, for the fields that both have. */
  get media() {
    return this.isLive ? this.roomLiveMediaVO : this.roomVideoMediaVO;
  }

  /** Whether `other` is the same live or recording. The server may send one several times. */
  isSameAs(other: RollLiveItem) {
    if (this.mediaType !== other.mediaType) return false;
    const id = (it: RollLiveItem) =>
      (it.isLive ? it.roomLiveMediaVO?.liveId : it.roomVideoMediaVO?.id) ?? null;
    return id(this) !== null && id(this) === id(other);
  }
}

/** One page of the live feed. */
export class RollLiveOnePageResEntity extends record({
  start: int,
  end: int,
  page: int,
  rows: int,
  totalPage: int,
  totalRows: int,
  list: optional(list(() => RollLiveItem)),
}) {}
