import { DesignVideoEntity } from '../../entity/cases/design_video_entity';
import { BaseApi, GetApi } from '../base_api';

/** The `parentType` for all kinds of cases. */
export const ALL_KINDS = -1;

/** The parameter that limits a request to one kind. */
export const ofKind = (parentType: number) => (parentType === ALL_KINDS ? {} : { parentType });

export class FavoritesListApi extends GetApi<
  DesignVideoEntity,
  { page: number; rows?: number; parentType?: number }
> {
  override readonly entity = DesignVideoEntity;
  override apiMethod() {
    return 'case/collection/list';
  }
}

/** With `isAll` the server removes all favourites of the kind, also those that were never loaded. */
export class FavoritesListDeleteApi extends BaseApi<
  unknown,
  { collections: number[]; isAll: boolean; parentType?: number }
> {
  override apiMethod() {
    return 'case/collection/update';
  }
}
