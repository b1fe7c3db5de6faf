import { HttpMethod } from '@/wexa_http/options';

import { GroupBuyingMyBuyingEntity } from '../../entity/group_buying/group_buying_my_buying_entity';
import { GroupBuyingRecommendEntity } from '../../entity/group_buying/group_buying_recommend_entity';
import { BaseApi } from '../base_api';

type Page = { page: number; rows: number };

export class GroupBuyingShoppingListApi extends BaseApi<
  GroupBuyingRecommendEntity,
  Page & { createStartTime?: string | null }
> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'shopping/list';
  }
  override onExtractResult(data: unknown) {
    return GroupBuyingRecommendEntity.fromJson(data);
  }
}

export class GroupBuyingMyListApi extends BaseApi<GroupBuyingMyBuyingEntity, Page> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'shopping/joinedList';
  }
  override onExtractResult(data: unknown) {
    return GroupBuyingMyBuyingEntity.fromJson(data);
  }
}

export class UnlikeGroupBuyingShoppingItemApi extends BaseApi<unknown, { id: number }> {
  override readonly pathOnly = ['id'];
  override apiMethod({ id }: { id: number }) {
    return `shopping/${id}/unlike`;
  }
}

export class UnlikeGroupBuyingShoppingCategoryApi extends BaseApi<unknown, { id: number }> {
  override readonly pathOnly = ['id'];
  override apiMethod({ id }: { id: number }) {
    return `shopping/${id}/category/unlike`;
  }
}
