import { bool, int, list, optional, record, text } from '@/vesk_base/entity/record';

const VIDEO = 2;

/** One photo or video of a check item. */
export class MediaList extends record({
  uploadTime: int,
  fid: text,
  fileUrl: text,
  thumbnailUrl: text,
  fileType: int,
}) {
  get isVideo() {
    return this.fileType === VIDEO;
  }
}

/** A check item with its photos and notes. */
export class Items extends record({
  id: int,
  reportId: int,
  orderId: int,
  content: text,
  description: text,
  violation: bool,
  violationDescription: text,
  peopleNumber: int,
  show: bool,
  finish: bool,
  mediaList: optional(list(() => MediaList)),
}) {}

/** The detailed report of one stage. */
export class OLWatcherProgressDetailEntity extends record({
  id: int,
  name: text,
  items: optional(list(() => Items)),
}) {}
