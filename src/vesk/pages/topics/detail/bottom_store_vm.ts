import { joinPages } from '@/vesk_base/utils/join_pages';
import { RefreshController } from '@/vesk_base/view_model/refresh_controller';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

import { SpecialStoreListApi } from '../../../api/topics/design_topic_apis';
import type { SpecialStoreEntity } from '../../../entity/topics/design_entities';
import { PAGE_SIZE } from './special_vm';

/** The goods of a topic that have loaded so far, and the number of their last page. */
export interface LoadedGoods {
  storeList: SpecialStoreEntity[];
  page: number;
}

export interface BottomStorePageArg extends LoadedGoods {
  /** Id of the topic. */
  id: number;
}

/**
 * The goods in the drawer of a topic's page: those that the page has loaded, and further ones. Does not change the
 * page's own list, so that this list and its page number stay consistent even if the drawer closes without a result.
 */
export class BottomStoreVM extends ViewStateModel implements LoadedGoods {
  storeList: SpecialStoreEntity[];
  page: number;
  readonly refreshController = new RefreshController();
  private readonly designTopicId: number;

  constructor({ id, storeList, page }: BottomStorePageArg) {
    super();
    this.designTopicId = id;
    this.storeList = storeList;
    this.page = page;
    this.setFooter(storeList);
  }

  /** Shows the goods, which have loaded already, unless the device is offline. */
  async initData() {
    if (await this.checkNet()) this.setNoNet();
    else if (this.storeList.length) this.setIdle();
    else this.setEmpty();
  }

  async loadMoreStoreList() {
    const page = this.page + 1;
    const params = { designTopicId: this.designTopicId, page, rows: PAGE_SIZE };
    const { success, result } = await this.ask(new SpecialStoreListApi(), params);
    // The next scroll retries.
    if (!success) return this.refreshController.loadComplete();
    const goods = result?.list ?? [];
    if (goods.length) {
      this.storeList = joinPages(this.storeList, goods);
      this.page = page;
    }
    this.setFooter(goods);
    this.notifyListeners();
  }

  override dispose() {
    this.refreshController.dispose();
    super.dispose();
  }

  private setFooter(arrived: SpecialStoreEntity[]) {
    if (arrived.length < PAGE_SIZE) this.refreshController.loadNoData();
    else this.refreshController.loadComplete();
  }
}
