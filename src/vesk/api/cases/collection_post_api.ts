import { CollectionEntity } from '../../entity/favorites/collection_entity';
import { BaseApi } from '../base_api';

/** Collects something, or gives it up when it is collected. */
export class CollectionPostApi extends BaseApi<CollectionEntity, ReturnType<CollectionEntity['toJson']>> {
  override apiMethod() {
    return 'collection';
  }
  override onExtractResult(data: unknown) {
    return CollectionEntity.fromJson(data);
  }
}
