import { int, list, one, optional, record, text } from '@/vesk_base/entity/record';

/** A custom message whose type has no record of its own. */
export class CusMsgBaseEntity extends record({ type: text, eventType: text, content: text }) {}

export class CusMsgImImgEntity extends record({
  type: text,
  fileUrl: text,
  width: int,
  height: int,
  fileName: text,
  /** The path of the picture on the sender's phone. */
  localUrl: text,
  fileSize: int,
}) {}

export class CusMsgImVideoEntity extends record({
  type: text,
  fileUrl: text,
  thumbnailUrl: text,
  /** In seconds. */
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
  /** In seconds. The servers use this misspelt name. */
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

/** The fields of all kinds of media. */
export const MEDIA_FIELDS = {
  type: text,
  content: text,
  orderId: text,
  fileName: text,
  fileSize: int,
  fileUrl: text,
  stageName: text,
  stage: int,
  subTitle: text,
  title: text,
  localUrl: text,
  thumbnailUrl: text,
  soundSize: int,
  /** The servers use this misspelt name. */
  soundSceond: int,
  soundUrl: text,
  width: int,
  height: int,
  videoDuration: int,
};

/** Used to send videos, and to read the type or a URL of a message of any type. */
export class CusMsgImCustomEntity extends record(MEDIA_FIELDS) {}

/** How a call between two people has ended. */
export class CusMsgRoomCallEventEntity extends record({
  action: int,
  /** 1 voice, 2 video. */
  type: int,
  /** A text that the server has formatted. */
  duration: text,
  roomId: int,
}) {
  /** The text that the caller or the other user sees in the chat; empty if the app does not know the `action`. */
  describe(isCaller: boolean): string {
    switch (this.action) {
      case 1:
        return isCaller ? '已取消' : '对方已取消';
      case 2:
        return isCaller ? '对方无应答' : '无应答';
      case 4:
        return `聊天时长 ${this.duration ?? ''}`;
      case 5:
        return isCaller ? '已拒绝' : '对方已拒绝';
      case 6:
        return '对方忙';
      default:
        return '';
    }
  }
}

/** A notice: another user has commented on the user's content, or replied to the user's comment. */
export class CusMsgCommentAndReplyEntity extends record({
  avatar: text,
  caseId: int,
  caseType: int,
  commentId: int,
  /** 0: a reply to the user's comment. Otherwise: a comment on the user's content. */
  commentType: int,
  content: text,
  createTime: int,
  nickname: text,
  toNickname: text,
  toBraskId: int,
  braskId: int,
  caseImgUrl: text,
}) {}

/** A notice: another user has liked or collected the user's content. */
class CusMsgLikeAndCollectionEntity extends record({
  /** 0 a short video, 1 a panorama, 2 an article. */
  parentType: int,
  customerId: int,
  customerName: text,
  customerAvatar: text,
  id: int,
  coverUrl: text,
  videoUrl: text,
  title: text,
}) {
  /** 0 a like, 1 a collection. */
  type: number | null = null;

  get actionText() {
    const kind = ['短视频', '全景图', '文章'][this.parentType ?? -1] ?? '';
    return `${this.type === 0 ? '点赞' : '收藏'}了您的[${this.title ?? ''}]${kind}`;
  }
}

export class LikeNoticeEntity extends CusMsgLikeAndCollectionEntity {
  override type = 0;
}

export class CollectionNoticeEntity extends CusMsgLikeAndCollectionEntity {
  override type = 1;
}

export class Labels extends record({ label: text, value: text }) {}

class Params extends record({
  id: int,
  status: int,
  createTime: int,
  questionnaireRecordId: int,
  answerId: int,
  orderId: int,
}) {}

/** For the staff: an order that can still be grabbed. */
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
