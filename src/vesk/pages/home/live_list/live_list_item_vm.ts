import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { RefreshListViewStateModel } from '@/vesk_base/view_model/refresh_list_view_state_model';
import { LiveIsLivingApi } from '@/vesk_im/api/live_is_living_api';
import { LiveListItemApi } from '@/vesk_im/api/public_room_apis';
import { type RollLiveItem, RollLiveOnePageResEntity } from '@/vesk_im/entity/live/roll_live_entity';

/** The live rooms and replays of one kind. */
export class LiveListItemVm extends RefreshListViewStateModel<RollLiveItem> {
  /** The number of pages; null if the server does not send it. */
  private totalPage: number | null = null;

  constructor(
    readonly type: number,
    /** The types of all tabs, in their order. */
    readonly types: number[],
  ) {
    super();
  }

  protected override async loadData({ pageNum }: { pageNum: number }) {
    const params = { type: this.type, rows: this.pageSize, page: pageNum };
    const rooms = await this.answerOf(new LiveListItemApi(), params);
    this.totalPage = rooms?.totalPage ?? null;
    return rooms?.list ?? [];
  }

  protected override hasMore(page: RollLiveItem[]) {
    return super.hasMore(page) && this.currentPageNum !== this.totalPage;
  }

  protected override idOf({ mediaType, media }: RollLiveItem) {
    return media?.id == null ? null : `${mediaType} ${media.id}`;
  }

  /** The arguments for the full-screen feed to start at a row of this list: the row's page, and its index there. */
  feedAt(place: number) {
    const { list, pageSize: rows, totalPage, type: currentType, types: typeList } = this;
    const index = place % rows;
    const start = place - index;
    const onePageData = Object.assign(new RollLiveOnePageResEntity(), {
      page: start / rows + 1,
      rows,
      totalPage,
      list: list.slice(start, start + rows),
    });
    return { index, onePageData, currentType, typeList };
  }

  /** Returns whether a live room is still on air, and shows a toast if it has ended. */
  async checkServerLivingStatus({ roomLiveMediaVO }: RollLiveItem): Promise<boolean> {
    const { success, result } = await this.ask(new LiveIsLivingApi(), { id: roomLiveMediaVO?.id });
    if (success && !result?.living) ToastUtil.show('直播已结束');
    return !!result?.living;
  }
}
