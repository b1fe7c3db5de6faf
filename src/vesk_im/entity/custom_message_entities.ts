import { int, list, one, optional, record, text } from '@/vesk_base/entity/record';

/** A custom message of a kind that has no record of its own. */
export class CusMsgBaseEntity extends record({ type: text, eventType: text, content: text }) {}

export class CusMsgImImgEntity extends record({
  type: text,
  fileUrl: text,
  width: int,
  height: int,
  fileName: text,
  /** Where the picture lies on the sender's device. */
  localUrl: text,
  fileSize: int,
}) {}

export class CusMsgImVideoEntity extends record({
  type: text,
  fileUrl: text,
  thumbnailUrl: text,
  /** Seconds. */
  videoDuration: int,
  localUrl: text,
  width: int,
  height: int,
  fileSize: int,
  fileName: text,
}) {}

export class CusMsgImAudioEntity extends record({
  type: text,
  soundSize: int,
  /** Seconds; the servers spell it so. */
  soundSceond: int,
  soundUrl: text,
  fileSize: int,
}) {}

export class CusMsgImFileEntity extends record({
  type: text,
  fileSize: int,
  fileUrl: text,
  localUrl: text,
  fileName: text,
  width: int,
  height: int,
  videoDuration: int,
}) {}

/** Somebody has commented on the user's content, or answered a comment. */
export class CusMsgCommentAndReplyEntity extends record({
  avatar: text,
  caseId: int,
  caseType: int,
  commentId: int,
  /** 0 for an answer to the user's comment. */
  commentType: int,
  content: text,
  createTime: int,
  nickname: text,
  toNickname: text,
  toBraskId: int,
  braskId: int,
  caseImgUrl: text,
}) {}

/** Somebody likes or keeps the user's content. */
export class CusMsgLikeAndCollectionEntity extends record({
  /** 0 a short video, 1 a panorama, 2 an article. */
  parentType: int,
  customerId: int,
  customerName: text,
  customerAvatar: text,
  id: int,
  coverUrl: text,
  videoUrl: text,
  title: text,
}) {}

export class Labels extends record({ label: text, value: text }) {}

export class Params extends record({
  id: int,
  status: int,
  createTime: int,
  questionnaireRecordId: int,
  answerId: int,
  orderId: int,
}) {}

/** For the staff: an order that is still to be had. */
export class CusMsgGrabOrderEntity extends record({
  eventType: text,
  image: text,
  labels: optional(list(() => Labels)),
  params: optional(one(() => Params)),
  subTitle: text,
  summary: text,
  title: text,
  type: text,
}) {}
