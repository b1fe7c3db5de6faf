import type { AskOptions } from '../api/ask';
import { joinPages, withoutDuplicates } from '../utils/join_pages';
import { ListViewStateModel } from './list_view_state_model';
import { RefreshController } from './refresh_controller';

/** A paged list: pulling it down refreshes it, pulling it up loads the next page. */
export abstract class RefreshListViewStateModel<T> extends ListViewStateModel<T> {
  readonly refreshController = new RefreshController();

  /** Number of the last loaded page; set before `hasMore` and `onCompleted` are called for that page. */
  protected currentPageNum = 1;

  /** True if the last automatic refresh has failed, so that the list is stale. */
  private isBehind = false;
  private lastLook: Promise<unknown> = Promise.resolve();

  /** Number of pages that were appended by `loadMore`. */
  private appended = 0;

  /** True if the last page had only duplicates of known rows. */
  private isRepeating = false;

  /** Incremented by each refresh, to recognise stale replies that belong to the list before it. */
  private generation = 0;
  private runningRefresh: Promise<unknown> | null = null;
  private runningNextPage: Promise<T[] | null> | null = null;

  /** For a list's `extraData`: changes when existing rows may have changed, but not when a page is appended. */
  get rowsVersion() {
    return this.refreshCount - this.appended;
  }

  /** Loads the list again from its first page. After a failure the old rows and their page number stay. */
  async refresh(options?: AskOptions): Promise<T[] | null> {
    this.runningNextPage = null;
    const running = (this.runningRefresh = this.loadFirstPage(options));
    const page = await running;
    if (this.runningRefresh === running) this.runningRefresh = null;
    return page;
  }

  /** Refreshes when the app is in the foreground again. No toast on failure: phones often wake up offline. */
  async refreshQuietly() {
    this.lastLook = this.reload({ quiet: true });
    this.isBehind = (await this.lastLook) === null;
  }

  /** Repeats a failed `refreshQuietly` when the device is online again. */
  async retryFailedRefresh() {
    // A refresh that has started offline may not have failed yet.
    await this.lastLook;
    if (this.isBehind) await this.refreshQuietly();
  }

  /** What `refreshQuietly` loads. Resolves with null after a failure. */
  protected reload(options?: AskOptions): Promise<unknown> {
    return this.refresh(options);
  }

  /** Loads the next page, after a running refresh. Calls while a page is loading share that load. */
  async loadMore(): Promise<T[] | null> {
    if (this.runningRefresh) {
      while (this.runningRefresh) await this.runningRefresh;
      if (this.disposed || this.empty || this.refreshController.loadStatus === 'noMore') {
        this.endOvertakenLoading();
        return null;
      }
    }
    const running = (this.runningNextPage ??= this.loadNextPage());
    const page = await running;
    if (this.runningNextPage === running) this.runningNextPage = null;
    return page;
  }

  override dispose() {
    this.generation++;
    this.refreshController.dispose();
    super.dispose();
  }

  /** Whether the server has more pages after this one. */
  protected hasMore(page: T[]): boolean {
    return page.length >= this.pageSize;
  }

  /** A row's unique id, by which duplicates are dropped; null or undefined keeps the row in any case. */
  protected idOf(row: T): unknown {
    return (row as { id?: unknown }).id;
  }

  private async loadFirstPage(options?: AskOptions): Promise<T[] | null> {
    const generation = ++this.generation;
    try {
      const page = await this.loadData({ pageNum: 1, ...options });
      if (generation !== this.generation) return page;
      if (page.length) this.showFirstPage(page);
      else this.showNothing();
      return page;
    } catch (error) {
      this.logFailure('RefreshListViewStateModel refresh', error);
      if (generation === this.generation) {
        this.refreshController.refreshFailed();
        // Busy means that the user has chosen another filter, which the old rows don't match.
        if (this.busy) this.list = [];
        this.endBusyWithError();
      }
      return null;
    }
  }

  private async loadNextPage(): Promise<T[] | null> {
    const generation = this.generation;
    const pageNum = this.list.length ? this.currentPageNum + 1 : 1;
    try {
      const page = await this.loadData({ pageNum });
      if (generation !== this.generation) this.endOvertakenLoading();
      else if (!page.length) this.refreshController.loadNoData();
      else if (pageNum === 1) this.showFirstPage(page);
      else this.showNextPage(page, pageNum);
      return page;
    } catch (error) {
      this.logFailure('RefreshListViewStateModel loadMore', error);
      if (generation === this.generation) this.refreshController.loadFailed();
      else this.endOvertakenLoading();
      return null;
    }
  }

  private showFirstPage(page: T[]) {
    this.currentPageNum = 1;
    this.isRepeating = false;
    this.list = withoutDuplicates(page, it => this.idOf(it));
    this.onCompleted(page);
    this.refreshController.refreshCompleted();
    this.reportMore(page);
    this.setIdle();
  }

  private showNextPage(page: T[], pageNum: number) {
    this.currentPageNum = pageNum;
    const known = this.list.length;
    this.list = joinPages(this.list, page, it => this.idOf(it));
    // New entries on the server can shift a whole page of known rows to the next page. Only a second page of duplicates
    // means the end: some servers repeat their last page forever.
    const wasRepeating = this.isRepeating;
    this.isRepeating = this.list.length === known;
    this.onCompleted(page);
    this.appended++;
    this.notifyListeners();
    if (wasRepeating && this.isRepeating) this.refreshController.loadNoData();
    else this.reportMore(page);
  }

  private showNothing() {
    this.currentPageNum = 1;
    this.list = [];
    this.refreshController.refreshCompleted();
    this.setEmpty();
  }

  private reportMore(page: T[]) {
    if (this.hasMore(page)) this.refreshController.loadComplete();
    else this.refreshController.loadNoData();
  }

  /** Ends the footer's spinner after a stale load. If the footer already shows the new list's status, that stays. */
  private endOvertakenLoading() {
    if (this.refreshController.loadStatus === 'loading') this.refreshController.loadComplete();
  }
}
