import { bool, int, list, optional, record, text, type Type } from '@/vesk_base/entity/record';

/** The button below the replies to a comment. */
export enum CommentAndReplyExpandStatus {
  /** The button loads more replies. */
  Expand = 'CommentAndReplyExpandStatus.Expand',
  /** All replies are visible, and the button collapses them. */
  Close = 'CommentAndReplyExpandStatus.Close',
  Hide = 'CommentAndReplyExpandStatus.Hide',
}

const { Expand, Close, Hide } = CommentAndReplyExpandStatus;

/** How many replies remain visible when the others are collapsed. */
const FIRST_REPLIES = 2;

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
  /** For a reply: the top-level comment it belongs to. */
  parentId: int,
  /** The number of replies that are not loaded yet. */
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
    if (!this.secondCount || shown < FIRST_REPLIES) return Hide;
    return shown === FIRST_REPLIES ? Expand : Close;
  }

  /** The parameters to load the replies after the visible ones. */
  nextReplies(caseId: number) {
    return { caseId, parentId: this.id, lastId: this.secondComments?.at(-1)?.id ?? 0 };
  }

  addReplies(replies: CommentEntity[]) {
    const shown = this.secondComments ?? [];
    const fresh = replies.filter(({ id }) => !shown.some(it => it.id === id));
    this.secondComments = [...shown, ...fresh];
    // An empty reply means that the remaining ones have been deleted meanwhile.
    this.secondCount = replies.length ? (this.secondCount ?? 0) - fresh.length : 0;
    if (this.secondCount > 0) this.expandStatus = Expand;
    else this.expandStatus = this.secondComments.length > FIRST_REPLIES ? Close : Hide;
  }

  foldReplies() {
    const shown = this.secondComments ?? [];
    this.secondCount = Math.max(this.secondCount ?? 0, 0) + shown.length - FIRST_REPLIES;
    this.secondComments = shown.slice(0, FIRST_REPLIES);
    this.expandStatus = Expand;
  }

  /** The recipient's name, shown before the text of a reply. */
  getToNickname() {
    return this.toNickname ? `${this.toNickname} ` : '';
  }
}

export class CommentCountEntity extends record({ commentCount: int }) {}
