import { VeskApplication } from '@/vesk_base/vesk_application';

import type { CommentEntity } from '../../entity/comments/comment_entity';
import {
  KeyboardTextEventBus,
  KeyboardType,
  type SendCommentSuccessEvent,
} from '../../event/comments/comment_events';

/** What a list of comments needs from its view model. */
export interface CommentThread {
  readonly caseId: number;
  /** Loads further replies to a comment. */
  secondList(comment: CommentEntity): Promise<void>;
  closeSecondComment(comment: CommentEntity): void;
}

/** Clears the draft of a posted comment in all fields that show it. */
export const clearDraft = ({ id, caseId }: SendCommentSuccessEvent) =>
  VeskApplication.eventBus.fire(new KeyboardTextEventBus('', id ?? -1, KeyboardType.CaseKeyboard, caseId));
