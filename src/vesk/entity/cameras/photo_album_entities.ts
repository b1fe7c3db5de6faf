import { paged } from '@/vesk_base/entity/paged';
import { int, list, optional, record, text } from '@/vesk_base/entity/record';

/** A photo that a camera has taken. */
export class Photos extends record({
  createdTime: int,
  imageId: int,
  imageUrl: text,
}) {}

/** One day of the recent photos. */
export class PhotoAlbumListReqEntity extends record({
  /** yyyy-MM-dd. */
  dateFormat: text,
  /** The number of all photos of the day; `photos` may contain fewer. */
  num: int,
  photos: optional(list(() => Photos)),
}) {}

/** One page of the photos of a day. */
export class PhotoAlbumListMoreReqEntity extends record(paged(() => Photos)) {}
