import { bool, int, list, optional, record, text, type Type } from '@/vesk_base/entity/record';

/** What can be done with the replies to a comment. */
export enum CommentAndReplyExpandStatus {
  /** There are more than those that show. */
  Expand = 'CommentAndReplyExpandStatus.Expand',
  /** All show. */
  Close = 'CommentAndReplyExpandStatus.Close',
  Hide = 'CommentAndReplyExpandStatus.Hide',
}

const { Expand, Close, Hide } = CommentAndReplyExpandStatus;

/** A comment on a case or a video, or a reply to one. */
export class CommentEntity extends record({
  secondComments: optional(list((): Type<CommentEntity> => CommentEntity)),
  /** Written by the author of the case. */
  author: bool,
  avatar: text,
  caseId: int,
  content: text,
  createTime: int,
  id: int,
  nickname: text,
  /** The comment that a reply stands under. */
  parentId: int,
  /** Replies that do not show yet. */
  secondCount: int,
  time: text,
  toNickname: text,
  toBraskId: int,
  braskId: int,
}) {
  private status: CommentAndReplyExpandStatus | null = null;

  get expandStatus() {
    return (this.status ??= this.firstStatus());
  }
  set expandStatus(status) {
    this.status = status;
  }

  private firstStatus() {
    const shown = this.secondComments?.length ?? 0;
    if (!this.secondCount || shown < 2) return Hide;
    return shown === 2 ? Expand : Close;
  }

  /** Stands before the text of a reply. */
  getToNickname() {
    return this.toNickname === null ? '' : `${this.toNickname} `;
  }
}

export class CommentCountEntity extends record({ commentCount: int }) {}
