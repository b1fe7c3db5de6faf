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

/** Takes the case's id as a text. */
export class CollectionStatusApi extends GetApi<CollectionStatusEntity, { id: string }> {
  override readonly entity = CollectionStatusEntity;
  override apiMethod() {
    return 'case/getStates';
  }
}

/** Takes a `CollectionEntity`, as the next one does. The same call likes and takes the like back. */
export class LikePostApi extends BaseApi<CollectionEntity, ReturnType<CollectionEntity['toJson']>> {
  override readonly entity = CollectionEntity;
  override apiMethod() {
    return 'like';
  }
}

export class ViewPostApi extends BaseApi<ViewEntity, ReturnType<CollectionEntity['toJson']>> {
  override readonly entity = ViewEntity;
  override apiMethod() {
    return 'view';
  }
}
