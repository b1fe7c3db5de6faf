import { HttpMethod } from '@/wexa_http/options';

import { CaseDetailsEntity, CollectionStatusEntity } from '../../entity/cases/case_entities';
import { ViewEntity } from '../../entity/cases/view_entity';
import { CollectionEntity } from '../../entity/favorites/collection_entity';
import { BaseApi } from '../base_api';

export class CaseQueryV2ByIdApi extends BaseApi<CaseDetailsEntity, { id: number }> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'case/v2/queryById';
  }
  override onExtractResult(data: unknown) {
    return CaseDetailsEntity.fromJson(data);
  }
}

/** Succeeds while the case is published. */
export class CaseIsPublishApi extends BaseApi<unknown, { id: number }> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'case/getPublish';
  }
}

/** Takes the case's id as a text. */
export class CollectionStatusApi extends BaseApi<CollectionStatusEntity, { id: string }> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'case/getStates';
  }
  override onExtractResult(data: unknown) {
    return CollectionStatusEntity.fromJson(data);
  }
}

/** Takes a `CollectionEntity`, as the next one does. The same call likes and takes the like back. */
export class LikePostApi extends BaseApi<CollectionEntity, ReturnType<CollectionEntity['toJson']>> {
  override apiMethod() {
    return 'like';
  }
  override onExtractResult(data: unknown) {
    return CollectionEntity.fromJson(data);
  }
}

export class ViewPostApi extends BaseApi<ViewEntity, ReturnType<CollectionEntity['toJson']>> {
  override apiMethod() {
    return 'view';
  }
  override onExtractResult(data: unknown) {
    return ViewEntity.fromJson(data);
  }
}
