import { bool, int, list, one, optional, record, text } from '@/vesk_base/entity/record';

/** What an item of the live feed is. */
export enum MediaType {
  live = 1,
  replay = 2,
}

/** Who is on the air. */
class Anchor extends record({
  id: int,
  avatar: text,
  name: text,
  nickname: text,
  gender: int,
  phone: text,
  backgroundImg: text,
}) {}

/** A running live. Its own id, that of the feed's item and that of the room are three numbers. */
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
  /** The stream that lists play without sound. */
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

  /** The live or the recording, for what both have. */
  get media() {
    return this.isLive ? this.roomLiveMediaVO : this.roomVideoMediaVO;
  }

  /** Whether both are the same live or recording, however often the server has sent it. */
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
