import { joinPages } from '@/vesk_base/utils/join_pages';
import { RefreshController } from '@/vesk_base/view_model/refresh_controller';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

import {
  DesignTopicCaseListIDApi,
  SpecialDetailApi,
  SpecialStoreListApi,
} from '../../../api/topics/design_topic_apis';
import type {
  DesignAndCaseEntity,
  SpecialDetailEntity,
  SpecialStoreEntity,
} from '../../../entity/topics/design_entities';
import { previewItemsOf, type ProductPreviewItem } from './product_preview_item';

export const PAGE_SIZE = 10;

type Page<T> = { list: T[] | null; totalRows: number | null } | null;

/** A paged list of a topic: its goods or its cases. */
class GrowingList<T> {
  list: T[] = [];
  /** Number of the last loaded page. */
  page = 0;
  /** Number of all entries on the server. */
  total = 0;
  hasFailed = false;
  readonly controller = new RefreshController();

  constructor(private readonly fetch: (page: number) => Promise<{ success: boolean; result: Page<T> }>) {}

  /** Loads the next page. Returns false if that has failed; the next call then retries the same page. */
  async loadNext() {
    const page = this.page + 1;
    const { success, result } = await this.fetch(page);
    this.hasFailed = !success;
    // The drawer of goods may have added the same page meanwhile.
    if (success && page === this.page + 1) {
      this.total = result?.totalRows ?? 0;
      this.take(joinPages(this.list, result?.list ?? []), page);
    } else if (success) this.setFooter();
    else this.controller.loadComplete();
    return success;
  }

  take(list: T[], page: number) {
    this.list = list;
    this.page = page;
    this.setFooter();
  }

  private setFooter() {
    if (this.page * PAGE_SIZE >= this.total) this.controller.loadNoData();
    else this.controller.loadComplete();
  }
}

/** A design topic. Its description, goods and cases load in parallel, and each shows even if the others fail. */
export class SpecialVM extends ViewStateModel {
  specialDetail: SpecialDetailEntity | null = null;
  bannerList: ProductPreviewItem[] = [];
  hasDetailFailed = false;

  readonly goods = new GrowingList<SpecialStoreEntity>(page =>
    this.ask(new SpecialStoreListApi(), this.paramsOf(page)),
  );
  readonly cases = new GrowingList<DesignAndCaseEntity>(page =>
    this.ask(new DesignTopicCaseListIDApi(), this.paramsOf(page)),
  );

  constructor(readonly designTopicId: number) {
    super();
  }

  async requestApi() {
    this.setBusy();
    const arrived = await Promise.all([this.fetchBannerData(), this.goods.loadNext(), this.cases.loadNext()]);
    if (arrived.includes(true)) this.setIdle();
    else this.setError('数据加载异常，请稍后再试~');
  }

  async retryDetail() {
    await this.fetchBannerData();
    this.notifyListeners();
  }

  async loadMoreCaseList() {
    await this.cases.loadNext();
    this.notifyListeners();
  }

  async loadMoreStoreList() {
    await this.goods.loadNext();
    this.notifyListeners();
  }

  /** Takes over the list from the drawer of goods if the drawer has loaded more pages. */
  refreshStoreList(list: SpecialStoreEntity[], page: number) {
    if (page <= this.goods.page) return;
    this.goods.take(list, page);
    this.notifyListeners();
  }

  getPreviewImageList() {
    return this.specialDetail?.thumbnailList ?? [];
  }

  override dispose() {
    this.goods.controller.dispose();
    this.cases.controller.dispose();
    super.dispose();
  }

  private paramsOf(page: number) {
    return { designTopicId: this.designTopicId, page, rows: PAGE_SIZE };
  }

  private async fetchBannerData() {
    const { success, result } = await this.ask(new SpecialDetailApi(), { id: this.designTopicId });
    this.hasDetailFailed = !success;
    this.specialDetail = result;
    this.bannerList = result ? previewItemsOf(result) : [];
    return success;
  }
}
