import { CollectionEntity } from '../../entity/favorites/collection_entity';
import { BaseApi } from '../base_api';

/** Toggles whether something is in the user's favourites. */
export class CollectionPostApi extends BaseApi<CollectionEntity, ReturnType<CollectionEntity['toJson']>> {
  override readonly entity = CollectionEntity;
  override apiMethod() {
    return 'collection';
  }
}
