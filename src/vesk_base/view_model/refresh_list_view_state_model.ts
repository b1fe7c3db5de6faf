import { joinPages, withoutDoubles } from '../utils/join_pages';
import { ListViewStateModel } from './list_view_state_model';
import { RefreshController } from './refresh_controller';

/** A list that is pulled down to begin anew and up to go on. */
export abstract class RefreshListViewStateModel<T> extends ListViewStateModel<T> {
  readonly refreshController = new RefreshController();

  /** The last page that has arrived; `hasMore` and `onCompleted` find the number of theirs here. */
  protected currentPageNum = 1;

  /** Nobody has asked for this load, so its user does not read of a failure. */
  protected isQuiet = false;

  /** The list is as old as the user's last visit. */
  private isBehind = false;
  private lastLook: Promise<unknown> = Promise.resolve();

  /** How often a further page has come. */
  private appended = 0;

  /** The last page has brought nothing new. */
  private isRepeating = false;

  /** Counts the refreshes: what belongs to an older list must not touch the new one. */
  private generation = 0;
  private runningRefresh: Promise<unknown> | null = null;
  private runningNextPage: Promise<T[] | null> | null = null;

  /** Raised by each change that may concern a row which is there already; a further page concerns none. */
  get rowsVersion() {
    return this.refreshCount - this.appended;
  }

  /** Begins anew with the first page. A failure keeps the list and its page number. */
  async refresh(): Promise<T[] | null> {
    this.runningNextPage = null;
    const running = (this.runningRefresh = this.loadFirstPage());
    const page = await running;
    if (this.runningRefresh === running) this.runningRefresh = null;
    return page;
  }

  /** For who comes back to the app. A phone that wakes up often has no network yet, and another page may lie above. */
  async lookAgain() {
    this.isQuiet = true;
    this.lastLook = this.beginAnew();
    this.isBehind = (await this.lastLook) === null;
    this.isQuiet = false;
  }

  /** For when the network is back. */
  async catchUp() {
    // It may have set out without a network, and is yet to fail.
    await this.lastLook;
    if (this.isBehind) await this.lookAgain();
  }

  /** Completes with null when that has failed. */
  protected beginAnew(): Promise<unknown> {
    return this.refresh();
  }

  /** The next page. It waits for a refresh that runs, and joins a page that is on its way. */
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

  /** Whether others follow the page that came last. */
  protected hasMore(page: T[]): boolean {
    return page.length >= this.pageSize;
  }

  /** What no other row has; none for rows that cannot be told apart. */
  protected idOf(row: T): unknown {
    return (row as { id?: unknown }).id;
  }

  private async loadFirstPage(): Promise<T[] | null> {
    const generation = ++this.generation;
    try {
      const page = await this.loadData({ pageNum: 1 });
      if (generation !== this.generation) return page;
      if (page.length) this.showFirstPage(page);
      else this.showNothing();
      return page;
    } catch (error) {
      this.logFailure('RefreshListViewStateModel refresh', error);
      if (generation === this.generation) {
        this.refreshController.refreshFailed();
        // What was there before another kind of rows was asked for.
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
    this.list = withoutDoubles(page, it => this.idOf(it));
    this.onCompleted(page);
    this.refreshController.refreshCompleted();
    this.reportMore(page);
    this.setIdle();
  }

  private showNextPage(page: T[], pageNum: number) {
    this.currentPageNum = pageNum;
    const known = this.list.length;
    this.list = joinPages(this.list, page, it => this.idOf(it));
    // What was published meanwhile can push a whole page on. Some servers answer with the last page for ever.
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

  /** The footer may tell of the new list already. */
  private endOvertakenLoading() {
    if (this.refreshController.loadStatus === 'loading') this.refreshController.loadComplete();
  }
}
