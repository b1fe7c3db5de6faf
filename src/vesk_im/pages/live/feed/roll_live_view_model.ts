import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

import { LiveListItemApi } from '../../../api/public_room_apis';
import type { RollLiveItem, RollLiveOnePageResEntity } from '../../../entity/live/roll_live_entity';
import { CanScrollRollLiveEvent, LiveEndEvent } from '../../../event/live_event';
import type { RollLivePageArg } from '../routes';

/** The type of the list that mixes all types. Any other negative type is a mixed list, too. */
const ALL = -1;

/** An item with the page and type that it was loaded with. The floating window needs them to reopen the feed there. */
export interface FeedEntry {
  item: RollLiveItem;
  onePageData: RollLiveOnePageResEntity;
  currentType: number;
}

/** The endless feed of lives and replays. After the end of a type comes the next one; a mixed list starts again. */
export class RollLiveViewModel extends ViewStateModel {
  readonly items: FeedEntry[] = [];
  readonly endedLiveIds = new Set<number | null>();
  canScroll = true;
  /** The type to load next. */
  type: number;

  private pageData: RollLiveOnePageResEntity;
  /** The last page of `type` that has loaded; 0 before the first one. */
  private page: number;
  private canRequest = true;
  /** The number of types in a row that were empty. */
  private emptyKinds = 0;

  constructor(private readonly arg: RollLivePageArg) {
    super();
    this.type = arg.currentType ?? ALL;
    this.pageData = arg.onePageData;
    this.page = arg.onePageData.page ?? 1;
    this.append(arg.onePageData);
  }

  initData() {
    this.on(CanScrollRollLiveEvent, ({ canScroll }) => {
      this.canScroll = canScroll;
      this.notifyListeners();
    });
    this.on(LiveEndEvent, ({ liveId }) => {
      this.endedLiveIds.add(liveId);
      this.notifyListeners();
    });
    if (!this.hasMorePages && !this.isAtItsEnd) {
      this.changeRequestType();
      return this.requestListData();
    }
    return this.reach(this.arg.index);
  }

  /** Returns the item at `index` as it was last loaded: a mixed list starts again after its end, with new copies. */
  findLiveItem(index: number): FeedEntry | undefined {
    const entry = this.items[index];
    return entry && (this.items.findLast(it => it.item.isSameAs(entry.item)) ?? entry);
  }

  /** Called when the user reaches an item, or swipes on from the last one. Loads more if few items are left. */
  async reach(index: number) {
    if (!this.canRequest || this.isAtItsEnd) return;
    const left = this.items.length - 1 - index;
    const isNewKind = this.page === 0;
    if (left > (this.hasMorePages && !isNewKind ? 1 : 0)) return;
    if (!this.hasMorePages && !isNewKind) this.changeRequestType();
    await this.requestListData();
  }

  private get hasMorePages() {
    return this.page < (this.pageData.totalPage ?? 0);
  }

  /** Nothing new can come: all types were empty, or a mixed list has a single item. */
  private get isAtItsEnd() {
    if (!this.arg.onePageData.rows) return true;
    if (this.type >= 0) return this.emptyKinds > this.arg.typeList.length;
    const { totalPage, list } = this.pageData;
    return this.emptyKinds > 0 || (totalPage === 1 && this.page === 1 && (list?.length ?? 0) <= 1);
  }

  private changeRequestType() {
    this.page = 0;
    if (this.type < 0) return;
    const { typeList } = this.arg;
    this.type = typeList[typeList.indexOf(this.type) + 1] ?? 0;
  }

  private async requestListData(): Promise<void> {
    const params = { type: this.type, rows: this.arg.onePageData.rows ?? 0, page: this.page + 1 };
    this.canRequest = false;
    const { success, result } = await this.ask(new LiveListItemApi(), params, { quiet: true });
    this.canRequest = true;
    if (!success || !result) return;

    const isEmpty = !result.list?.length;
    this.page = params.page;
    this.pageData = result;
    this.append(result);
    if (!isEmpty) this.emptyKinds = 0;
    else if (params.page === 1) this.emptyKinds++;
    this.notifyListeners();

    // Prefetches the next type.
    if ((isEmpty || (params.page > 1 && !this.hasMorePages)) && !this.isAtItsEnd) {
      this.changeRequestType();
      await this.requestListData();
    }
  }

  private append(onePageData: RollLiveOnePageResEntity) {
    for (const item of onePageData.list ?? []) this.items.push({ item, onePageData, currentType: this.type });
  }
}
