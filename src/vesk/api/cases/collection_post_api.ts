import { CollectionEntity } from '../../entity/favorites/collection_entity';
import { BaseApi } from '../base_api';

/** Collects something, or gives it up when it is collected. */
export class CollectionPostApi extends BaseApi<CollectionEntity, ReturnType<CollectionEntity['toJson']>> {
  override readonly entity = CollectionEntity;
  override apiMethod() {
    return 'collection';
  }
}
