import { HttpMethod } from '@/wexa_http/options';

import { CommentCountEntity, CommentEntity } from '../../entity/comments/comment_entity';
import { BaseApi, GetApi } from '../base_api';

/** The comments after `lastId`, each with its first replies. */
export class CommentListApi extends GetApi<
  CommentEntity[],
  { caseId: number; rows: number; noPager: boolean; lastId: number }
> {
  override readonly row = CommentEntity;
  override apiMethod() {
    return 'caseComment/list';
  }
}

/** The replies to `parentId` after `lastId`. */
export class CommentSecondListApi extends GetApi<
  CommentEntity[],
  { caseId: number; parentId: number | null; lastId: number }
> {
  override readonly row = CommentEntity;
  override apiMethod() {
    return 'caseComment/secondList';
  }
}

/** Posts a comment; `id` is the comment to reply to. */
export class CommentReplyApi extends BaseApi<
  CommentCountEntity,
  { caseId: number; content: string; id: number | null }
> {
  override readonly entity = CommentCountEntity;
  override apiMethod() {
    return 'caseComment/save';
  }
}

export class CommentDeleteApi extends BaseApi<CommentCountEntity, { id?: number }> {
  override readonly httpMethod = HttpMethod.delete;
  override readonly entity = CommentCountEntity;
  override apiMethod({ id }: { id?: number }) {
    return `caseComment/deleteById/${id}`;
  }
}
