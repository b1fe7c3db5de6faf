import { paged } from '@/vesk_base/entity/paged';
import { bool, int, list, optional, record, text } from '@/vesk_base/entity/record';

class LabelLists extends record({ deleted: bool, id: int, name: text }) {}

const fields = record({
  id: int,
  type: int,
  typeName: text,
  imageUrl: text,
  labelList: optional(list(() => LabelLists)),
  name: text,
  /** For a short video the video file, for a panorama its web page. */
  videoUrl: text,
  shareLinks: text,
  designTopicId: int,
  designTopicTitle: text,
  collectionCount: int,
  likeCount: int,
  isCollection: bool,
  isLike: bool,
  spuCount: int,
  imageWidth: int,
  imageHeight: int,
  /** One of the constants below. */
  parentType: int,
  parentTypeName: text,
  authorAvatar: text,
  authorNickname: text,
  commentCount: int,
  braskId: int,
  published: bool,
});

/** A case, a short video or a panorama in a list. */
export class ListVideo extends fields {
  static readonly shortVideo = 0;
  static readonly panorama = 1;
  static readonly imgAndContent = 2;

  get getId() {
    return this.id === null ? '' : String(this.id);
  }

  override toJson() {
    const { shareLinks: _, ...json } = super.toJson();
    return json;
  }
}

export class DesignVideoEntity extends record(paged(() => ListVideo)) {}
