import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { RefreshListViewStateModel } from '@/vesk_base/view_model/refresh_list_view_state_model';

import { LiveReplaySendStoreApi, SendStoreApi } from '../../api/send_store_apis';
import {
  replayRelationType,
  type SendStoreData,
  type SendStoreEntity,
} from '../../entity/live/send_store_entity';
import { LiveProductClick, LiveStoreListEvent } from '../../event/live_event';
import { imContext } from '../../im_context';
import { liveAnchorId } from '../../utils/live/live_ids';
import { PubLiveGioManage } from '../../utils/live/pub_live_gio_manage';

// In the units of the design, to be scaled with `w()`.
export const PRODUCT_HEIGHT = 140;
export const BANNER_HEIGHT = 80.5;
export const BANNER_GAP = 16;
const FOOTER_HEIGHT = 49;
const MOST_HEIGHT = 590;

/** Assumed number of products if the server does not send it. */
const UNKNOWN_SIZE = 999;

/** The products and banners that a live room or a replay offers. Handles the taps on them. */
export abstract class ShopVM extends RefreshListViewStateModel<SendStoreData> {
  /** In the units of the design. Depends on the rows of the first page; with more pages, the list scrolls. */
  listHeight = 0;

  constructor(protected readonly roomId: number) {
    super();
  }

  protected abstract askPage(page: number): Promise<SendStoreEntity | null>;

  private get room() {
    return { hostId: liveAnchorId(this.roomId), roomId: this.roomId };
  }

  getItemHeight(row: SendStoreData) {
    return row.isBanner ? BANNER_HEIGHT : PRODUCT_HEIGHT;
  }

  afterItemIsBanner(index: number, list = this.list) {
    return !!list[index + 1]?.isBanner;
  }

  goBuyStore(row: SendStoreData) {
    if (row.isByConsultation) return this.goStoreDetail(row);
    this.onProductClick(row);
    imContext.onImBuyStoreClick?.(row, this.room);
  }

  goStoreDetail(row: SendStoreData) {
    if (row.id === null) return ToastUtil.showNegativeToast('商品信息错误，请稍后再试');
    this.onProductClick(row);
    imContext.onImStoreDetailClick?.(row.id, this.room);
  }

  goBannerDetail({ linkId, linkTitle, linkUrl }: SendStoreData) {
    imContext.onAdvertisingBannerClick?.(linkId ?? '', linkTitle ?? '', linkUrl ?? '');
  }

  protected onProductClick(_row: SendStoreData) {
    VeskApplication.eventBus.fire(new LiveProductClick());
  }

  protected override async loadData({ pageNum }: { pageNum: number }) {
    const rows = (await this.askPage(pageNum))?.list ?? [];
    if (pageNum === 1) this.updateListViewHeight(rows);
    return rows;
  }

  /** Returns null for a banner, which may have the same id as a product and would be taken for its duplicate. */
  protected override idOf({ isBanner, id }: SendStoreData) {
    return isBanner ? null : id;
  }

  private updateListViewHeight(rows: SendStoreData[]) {
    const gapAfter = (row: SendStoreData, index: number) =>
      row.isBanner && this.afterItemIsBanner(index, rows) ? BANNER_GAP : 0;
    const sum = rows.reduce((sum, row, index) => sum + this.getItemHeight(row) + gapAfter(row, index), 0);
    this.listHeight = sum > MOST_HEIGHT ? MOST_HEIGHT : sum + FOOTER_HEIGHT;
  }
}

/** The shop of a live room. */
export class SendStoreVM extends ShopVM {
  protected override async askPage(page: number) {
    const shop = await this.answerOf(new SendStoreApi(), { relationId: this.roomId, page });
    if (page === 1) VeskApplication.eventBus.fire(new LiveStoreListEvent(shop?.totalRows ?? UNKNOWN_SIZE));
    return shop;
  }

  protected override onProductClick(row: SendStoreData) {
    super.onProductClick(row);
    PubLiveGioManage.liveProductClick(row.id === null ? null : String(row.id), row.skuName ?? '');
  }
}

/** The shop of a replay. */
export class LiveReplaySendStoreVM extends ShopVM {
  constructor(
    roomId: number,
    private readonly relationId: number,
  ) {
    super(roomId);
  }

  protected override askPage(page: number) {
    const { relationId } = this;
    return this.answerOf(new LiveReplaySendStoreApi(), {
      relationId,
      page,
      relationType: replayRelationType,
    });
  }
}
