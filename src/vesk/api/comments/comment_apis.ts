import { HttpMethod } from '@/wexa_http/options';

import { CommentCountEntity, CommentEntity } from '../../entity/comments/comment_entity';
import { BaseApi } from '../base_api';

const listOf = (data: unknown) => (Array.isArray(data) ? CommentEntity.listFrom(data) : []);

/** The comments after `lastId`, each with its first replies. */
export class CommentListApi extends BaseApi<
  CommentEntity[],
  { caseId: number; rows: number; noPager: boolean; lastId: number }
> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'caseComment/list';
  }
  override onExtractResult(data: unknown) {
    return listOf(data);
  }
}

/** The replies to `parentId` after `lastId`. */
export class CommentSecondListApi extends BaseApi<
  CommentEntity[],
  { caseId: number; parentId: number | null; lastId: number }
> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'caseComment/secondList';
  }
  override onExtractResult(data: unknown) {
    return listOf(data);
  }
}

/** Posts a comment; `id` is that of the one it answers. */
export class CommentReplyApi extends BaseApi<
  CommentCountEntity,
  { caseId: number; content: string; id: number | null }
> {
  override apiMethod() {
    return 'caseComment/save';
  }
  override onExtractResult(data: unknown) {
    return CommentCountEntity.fromJson(data);
  }
}

export class CommentDeleteApi extends BaseApi<CommentCountEntity, { id?: number }> {
  override readonly httpMethod = HttpMethod.delete;
  override apiMethod({ id }: { id?: number }) {
    return `caseComment/deleteById/${id}`;
  }
  override onExtractResult(data: unknown) {
    return CommentCountEntity.fromJson(data);
  }
}
