import { RefreshListViewStateModel } from '@/vesk_base/view_model/refresh_list_view_state_model';
import type { Api } from '@/wexa_http/api';

import {
  GroupBuyingMyListApi,
  GroupBuyingShoppingListApi,
  UnlikeGroupBuyingShoppingCategoryApi,
  UnlikeGroupBuyingShoppingItemApi,
} from '../../api/group_buying/group_buying_apis';
import type { MyBuyingData } from '../../entity/group_buying/group_buying_my_buying_entity';
import type { RecommendData } from '../../entity/group_buying/group_buying_recommend_entity';
import { OrderPaySuccessEvent, RefreshOrderListsEvent } from '../../event/orders/order_events';

const ROWS = 5;

/** The group buys that the user may join. */
export class GroupBuyingRecommendViewModel extends RefreshListViewStateModel<RecommendData> {
  /** Ids of the group buys whose dislike is being sent. */
  private readonly disliking = new Set<number>();

  override get pageSize() {
    return ROWS;
  }

  protected override async loadData({ pageNum }: { pageNum: number }) {
    const last = this.list.at(-1);
    const params = { page: pageNum, rows: ROWS, ...(last && { createStartTime: last.createTime }) };
    return (await this.answerOf(new GroupBuyingShoppingListApi(), params))?.list ?? [];
  }

  unlikeGroupBuyingShoppingItem(id: number) {
    return this.unlike(id, new UnlikeGroupBuyingShoppingItemApi());
  }

  /** Dislikes a whole category. Only the row with this id disappears at once, the others with the next refresh. */
  unlikeGroupBuyingShoppingCategory(id: number) {
    return this.unlike(id, new UnlikeGroupBuyingShoppingCategoryApi());
  }

  private async unlike(id: number, api: Api<unknown, { id: number }>) {
    if (this.disliking.has(id)) return;
    this.disliking.add(id);
    const { success } = await this.ask(api, { id });
    this.disliking.delete(id);
    if (!success) return;
    this.list = this.list.filter(it => it.id !== id);
    if (this.list.length) this.notifyListeners();
    else await this.initData();
  }
}

/** The user's orders in group buys. */
export class GroupBuyingMyBuyingViewModel extends RefreshListViewStateModel<MyBuyingData> {
  /** Reloads the orders after each payment or cancellation, so that no card asks for money that is not due. */
  watchOrders() {
    for (const event of [OrderPaySuccessEvent, RefreshOrderListsEvent]) this.on(event, () => this.refresh());
  }

  override get pageSize() {
    return ROWS;
  }

  protected override idOf({ orderId }: MyBuyingData) {
    return orderId;
  }

  protected override async loadData({ pageNum }: { pageNum: number }) {
    return (await this.answerOf(new GroupBuyingMyListApi(), { page: pageNum, rows: ROWS }))?.list ?? [];
  }
}
