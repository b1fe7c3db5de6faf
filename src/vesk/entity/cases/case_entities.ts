import { bool, int, list, optional, record, text } from '@/vesk_base/entity/record';

class Roles extends record({ type: int, typeName: text }) {}

/** A picture of a case. */
class AttachFiles extends record({ id: int, fileUrl: text }) {}

/** A design case. */
export class CaseDetailsEntity extends record({
  attachFiles: optional(list(() => AttachFiles)),
  authorAvatar: text,
  authorNickname: text,
  commentCount: int,
  content: text,
  createTime: int,
  id: int,
  imageHeight: int,
  imageUrl: text,
  imageWidth: int,
  collectionCount: int,
  likeCount: int,
  shareLinks: text,
  name: text,
  /** The same codes as in `ListVideo`. */
  parentType: int,
  published: bool,
  roles: optional(list(() => Roles)),
  updateTime: int,
  /** For a panorama, its web page. */
  videoUrl: text,
  viewsCount: int,
  visitorsCount: int,
  /** The author's user id. */
  braskId: int,
  praiseRate: text,
}) {}

/** Whether the signed-in user has collected or liked a case. */
export class CollectionStatusEntity extends record({ isCollection: bool, isLike: bool }) {}
