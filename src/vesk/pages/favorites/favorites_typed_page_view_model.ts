import { ask } from '@/vesk_base/api/ask';
import { OnePress } from '@/vesk_base/utils/one_press';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { RefreshListViewStateModel } from '@/vesk_base/view_model/refresh_list_view_state_model';
import { FreshCommentCountEvent } from '@/vesk_webview/event/web_events';

import { FavoritesListApi, FavoritesListDeleteApi, ofKind } from '../../api/favorites/favorites_apis';
import { ListVideo } from '../../entity/cases/design_video_entity';
import { OutVideoDataWrapper, VideoEntity, type VideoGenerator } from '../../entity/videos/video_entity';
import { MineCaseRemoveEvent } from '../../event/mine/refresh_events';
import type { FavoritesViewModel } from './favorites_view_model';

export const FROM_PAGE = '我的收藏';
const ROWS = 20;
const QUIET = { quiet: true };

/** The favourites of one kind, and which of them are ticked. */
export class FavoritesTypedPageViewModel
  extends RefreshListViewStateModel<ListVideo>
  implements VideoGenerator<ListVideo>
{
  /** True if the user has ticked "select all". Ticking all rows one by one leaves it false. */
  isAll = false;
  private selectedIds = new Set<number>();
  private readonly removal = new OnePress();
  private isListening = false;
  /** The event that this list has fired for its own removal. It ignores this event, since it reloads anyway. */
  private ownRemoval: MineCaseRemoveEvent | null = null;

  constructor(
    readonly parentType: number,
    readonly parentVm: FavoritesViewModel,
  ) {
    super();
  }

  get isEmpty() {
    return !this.list.length;
  }

  get selectedLength() {
    return this.selectedIds.size;
  }

  /** The cases that can be opened. One that was removed from the platform can only be removed from the favourites. */
  get openable() {
    return this.list.filter(it => it.published);
  }

  private get isShown() {
    return this.parentVm.shownType === this.parentType;
  }

  private listen() {
    this.isListening = true;
    this.on(FreshCommentCountEvent, () => this.refresh());
    this.on(MineCaseRemoveEvent, event => event !== this.ownRemoval && this.refreshAfterOthers());
    this.addStop(this.parentVm.addListener(() => !this.parentVm.isSelecting && this.selectAll(false)));
  }

  /** Loads the favourites when the tab first opens, and again when the user retries. */
  override async initData() {
    if (!this.isListening) this.listen();
    this.setBusy();
    await this.refresh();
    // Still busy: a newer refresh has superseded this one. Refresh once more, to wait for a result.
    if (this.busy) await this.refresh();
    if (this.isShown) this.parentVm.showTab(this);
  }

  checkSelected(id: number | null) {
    return id !== null && this.selectedIds.has(id);
  }

  changeSelectedStatus(id: number | null) {
    if (id === null) return;
    if (this.selectedIds.delete(id)) this.isAll = false;
    else this.selectedIds.add(id);
    this.notifyListeners({ refreshVM: false });
  }

  selectAll(isAll: boolean) {
    this.isAll = isAll;
    this.selectedIds = new Set(isAll ? this.loadedIds() : []);
    this.notifyListeners({ refreshVM: false });
  }

  /** Removes the ticked favourites and reloads the list, whether or not the server accepts. */
  cancelFavorites() {
    return this.removal.run(() => this.removeSelected());
  }

  private async removeSelected() {
    if (!this.selectedLength) return;
    const params = { ...ofKind(this.parentType), collections: [...this.selectedIds], isAll: this.isAll };
    await ask(new FavoritesListDeleteApi(), params);
    this.selectedIds = new Set();
    this.notifyListeners({ refreshVM: false });
    VeskApplication.eventBus.fire((this.ownRemoval = new MineCaseRemoveEvent()));
    // After a failed reload no row is ticked. If "select all" stayed on, the next single tick would remove everything.
    if (!(await this.refresh())) this.selectAll(false);
    if (this.isEmpty && this.isShown) this.parentVm.hideMenu();
  }

  transformCommonVideoList(list: ListVideo[], { fromPage }: { fromPage: string }) {
    return list.map(it => VideoEntity.ofCase(it, fromPage));
  }

  async loadMoreVideo(_lastId: number, page: number) {
    if (this.disposed) return OutVideoDataWrapper.notMoreData();
    const params = { page, parentType: ListVideo.shortVideo };
    const result = await this.answerOf(new FavoritesListApi(), params, QUIET);
    const videos = (result?.list ?? []).filter(it => it.published);
    return new OutVideoDataWrapper(this.transformCommonVideoList(videos, { fromPage: FROM_PAGE }));
  }

  protected override async loadData({ pageNum }: { pageNum: number }) {
    const params = { page: pageNum, rows: ROWS, ...ofKind(this.parentType) };
    return (await this.answerOf(new FavoritesListApi(), params, QUIET))?.list ?? [];
  }

  protected override onCompleted() {
    // Drops duplicates: a case that was collected meanwhile moves others to the next page.
    const seen = new Set<number>();
    this.list = this.list.filter(({ id }) => id === null || (!seen.has(id) && !!seen.add(id)));
    // Unticks rows that a refresh has dropped, so that no invisible favourite is removed.
    this.selectedIds = new Set(this.loadedIds().filter(id => this.isAll || this.selectedIds.has(id)));
  }

  private loadedIds() {
    return this.list.flatMap(it => it.id ?? []);
  }

  /** Reloads after a removal in another tab. If this tab is visible by then and empty, hides the manage button. */
  private async refreshAfterOthers() {
    await this.refresh();
    if (this.empty && this.isShown) this.parentVm.hideMenu();
  }
}
