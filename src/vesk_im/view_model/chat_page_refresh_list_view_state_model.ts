import { ListViewStateModel } from '@/vesk_base/view_model/list_view_state_model';
import { RefreshController } from '@/vesk_base/view_model/refresh_controller';

/** A list with its newest entry first, which gets new entries at any time and older ones page by page. */
export abstract class ChatPageRefreshListViewStateModel<T> extends ListViewStateModel<T> {
  readonly refreshController = new RefreshController();

  private currentPageNum = 1;
  private refreshes = 0;
  private isRefreshing = false;
  private isLoadingMore = false;

  override get pageSize() {
    return 20;
  }

  /** The message's id; null while the message is being sent. */
  protected abstract idOf(entry: T): string | null;

  /** Does not check the network first: what the phone has stored of a chat can be shown offline. */
  override async initData() {
    this.setBusy();
    await this.refresh();
  }

  async refresh(): Promise<T[] | null> {
    const run = ++this.refreshes;
    const before = new Set(this.list);
    this.isRefreshing = true;
    try {
      const page = await this.loadData({ pageNum: 1 });
      if (run !== this.refreshes) return page;
      this.showFirstPage(page, before);
      return page;
    } catch (error) {
      this.logFailure('RefreshListViewStateModel refresh', error);
      if (run !== this.refreshes) return null;
      this.refreshController.refreshFailed();
      if (this.list.length) this.setIdle();
      else this.endBusyWithError();
      return null;
    } finally {
      if (run === this.refreshes) this.isRefreshing = false;
    }
  }

  async loadMore(): Promise<T[] | null> {
    if (this.isLoadingMore) return null;
    if (this.isRefreshing) {
      this.refreshController.loadComplete();
      return null;
    }
    const run = this.refreshes;
    this.isLoadingMore = true;
    try {
      const page = await this.loadData({ pageNum: this.currentPageNum + 1 });
      if (run !== this.refreshes) return page;
      this.reportMore(page);
      if (page.length) {
        this.currentPageNum++;
        this.list = [...this.list, ...page];
        this.notifyListeners();
      }
      return page;
    } catch (error) {
      this.logFailure('RefreshListViewStateModel loadMore', error);
      this.refreshController.loadFailed();
      return null;
    } finally {
      this.isLoadingMore = false;
    }
  }

  override dispose() {
    this.refreshController.dispose();
    super.dispose();
  }

  /** Shows the first page, merged with the messages that were sent or received while it loaded. */
  private showFirstPage(page: T[], before: Set<T>) {
    const arrived = this.list.filter(it => !before.has(it));
    this.list = this.mergePage(page, arrived);
    this.currentPageNum = 1;
    this.refreshController.refreshCompleted();
    this.reportMore(page);
    if (this.list.length) this.setIdle();
    else this.setEmpty();
  }

  /**
   * Merges the first page with entries that were sent or received while it loaded. The page decides the order of its own
   * entries, since events may arrive late after an outage. An entry that the page lacks stays behind its next newer
   * neighbour, or in front.
   */
  protected mergePage(page: T[], shown: T[]): T[] {
    const byId = new Map(shown.map(it => [this.idOf(it), it]));
    const rows = page
      .filter(it => !shown.includes(it))
      .map(it => (this.idOf(it) && byId.get(this.idOf(it))) || it);
    let place = 0;
    for (const it of shown) {
      if (!rows.includes(it)) rows.splice(place, 0, it);
      place = rows.indexOf(it) + 1;
    }
    return rows;
  }

  private reportMore(page: T[]) {
    if (page.length < this.pageSize) this.refreshController.loadNoData();
    else this.refreshController.loadComplete();
  }
}
