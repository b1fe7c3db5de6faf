/*
 * Covers what the app asks about a single case: its details, whether it is published, its
 * collection status, likes and views. The GET requests need only an id, whereas a like or a view
 * takes the JSON form of a `CollectionEntity`.
 */
import { CaseDetailsEntity, CollectionStatusEntity } from '../../entity/cases/case_entities';
import { ViewEntity } from '../../entity/cases/view_entity';
import { CollectionEntity } from '../../entity/favorites/collection_entity';
import { BaseApi, GetApi } from '../base_api';

export class CaseQueryV2ByIdApi extends GetApi<CaseDetailsEntity, { id: number }> {
  override readonly entity = CaseDetailsEntity;
  override apiMethod() {
    return 'case/v2/queryById';
  }
}

/** Succeeds while the case is published. */
export class CaseIsPublishApi extends GetApi<unknown, { id: number }> {
  override apiMethod() {
    return 'case/getPublish';
  }
}

/** Expects the case's id as a string. */
export class CollectionStatusApi extends GetApi<CollectionStatusEntity, { id: string }> {
  override readonly entity = CollectionStatusEntity;
  override apiMethod() {
    return 'case/getStates';
  }
}

/** Toggles the like. Expects a `CollectionEntity`, as does `ViewPostApi`. */
export class LikePostApi extends BaseApi<CollectionEntity, ReturnType<CollectionEntity['toJson']>> {
  override readonly entity = CollectionEntity;
  override apiMethod() {
    return 'like';
  }
}

/**
 * The parameter type is derived from `CollectionEntity.toJson`, so a change to that record also
 * changes what this request and `LikePostApi` accept.
 */
export class ViewPostApi extends BaseApi<ViewEntity, ReturnType<CollectionEntity['toJson']>> {
  override readonly entity = ViewEntity;
  override apiMethod() {
    return 'view';
  }
}
