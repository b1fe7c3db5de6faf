import { int, record } from '@/vesk_base/entity/record';

/** The counters of a case or a video. */
export class ViewEntity extends record({
  viewCount: int,
  collectionCount: int,
  likeCount: int,
  commentCount: int,
}) {}
