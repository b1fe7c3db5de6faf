/*
 * Covers group buying: paged lists of offers and of those the user has joined, and commands that
 * mark an item or a category as unliked. A page arrives as one entity rather than a bare array,
 * which is why the lists set `entity` and not `row`.
 */
import { GroupBuyingMyBuyingEntity } from '../../entity/group_buying/group_buying_my_buying_entity';
import { GroupBuyingRecommendEntity } from '../../entity/group_buying/group_buying_recommend_entity';
import { BaseApi, GetApi } from '../base_api';

type Page = { page: number; rows: number };

export class GroupBuyingShoppingListApi extends GetApi<
  GroupBuyingRecommendEntity,
  Page & { createStartTime?: string | null }
> {
  override readonly entity = GroupBuyingRecommendEntity;
  override apiMethod() {
    return 'shopping/list';
  }
}

export class GroupBuyingMyListApi extends GetApi<GroupBuyingMyBuyingEntity, Page> {
  override readonly entity = GroupBuyingMyBuyingEntity;
  override apiMethod() {
    return 'shopping/joinedList';
  }
}

export class UnlikeGroupBuyingShoppingItemApi extends BaseApi<unknown, { id: number }> {
  override readonly pathOnly = ['id'];
  override apiMethod({ id }: { id: number }) {
    return `shopping/${id}/unlike`;
  }
}

/**
 * Id 7 gives `shopping/7/category/unlike`, which differs from the item's `shopping/7/unlike` only
 * by the extra segment.
 */
export class UnlikeGroupBuyingShoppingCategoryApi extends BaseApi<unknown, { id: number }> {
  override readonly pathOnly = ['id'];
  override apiMethod({ id }: { id: number }) {
    return `shopping/${id}/category/unlike`;
  }
}
