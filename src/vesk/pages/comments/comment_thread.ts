import { VeskApplication } from '@/vesk_base/vesk_application';

import type { CommentEntity } from '../../entity/comments/comment_entity';
import {
  KeyboardTextEventBus,
  KeyboardType,
  type SendCommentSuccessEvent,
} from '../../event/comments/comment_events';

/** What a list of comments needs of its view model. */
export interface CommentThread {
  readonly caseId: number;
  /** Loads further replies. */
  secondList(comment: CommentEntity): Promise<void>;
  closeSecondComment(comment: CommentEntity): void;
}

/** Empties every field that holds what has just been posted. */
export const clearDraft = ({ id, caseId }: SendCommentSuccessEvent) =>
  VeskApplication.eventBus.fire(new KeyboardTextEventBus('', id ?? -1, KeyboardType.CaseKeyboard, caseId));
