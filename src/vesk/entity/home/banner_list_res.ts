import { bool, int, record, text } from '@/vesk_base/entity/record';

/** A banner of the home page. */
export class BannerListRes extends record({
  createTime: int,
  id: int,
  /** The page that opens with a tap on a picture. */
  jumpUrl: text,
  release: bool,
  /** 2 is a video, anything else a picture. */
  resType: int,
  resUrl: text,
  sort: int,
  title: text,
  type: int,
  videoThumbnail: text,
}) {}
