import { ListViewStateModel } from './list_view_state_model';
import { RefreshController } from './refresh_controller';

/** A list that is pulled down to begin anew and up to go on. */
export abstract class RefreshListViewStateModel<T> extends ListViewStateModel<T> {
  readonly refreshController = new RefreshController();

  /** The page that was asked for last. */
  protected currentPageNum = 1;

  /** Counts the refreshes: what belongs to an older list must not touch the new one. */
  private generation = 0;

  async refresh({ init = false } = {}): Promise<T[] | null> {
    const generation = ++this.generation;
    this.currentPageNum = 1;
    try {
      const page = await this.loadData({ pageNum: 1 });
      if (generation !== this.generation) return page;
      if (page?.length) this.showFirstPage(page, init);
      else if (page || init) this.showNothing();
      else this.refreshController.refreshFailed();
      return page;
    } catch (error) {
      this.logFailure('RefreshListViewStateModel refresh', error);
      if (generation === this.generation) {
        this.refreshController.refreshFailed();
        this.endBusyWithError();
      }
      return null;
    }
  }

  async loadMore(): Promise<T[] | null> {
    const generation = this.generation;
    const pageNum = ++this.currentPageNum;
    try {
      const page = await this.loadData({ pageNum });
      if (!page) throw new Error(`No page ${pageNum}`);
      if (generation !== this.generation) {
        this.endOvertakenLoading();
        return page;
      }
      if (page.length) {
        this.list = [...this.list, ...page];
        this.onCompleted(page);
        this.notifyListeners();
      } else {
        this.currentPageNum--;
      }
      this.reportMore(page);
      return page;
    } catch (error) {
      this.logFailure('RefreshListViewStateModel loadMore', error);
      if (generation === this.generation) {
        this.currentPageNum--;
        this.refreshController.loadFailed();
      } else {
        this.endOvertakenLoading();
      }
      return null;
    }
  }

  override dispose() {
    this.generation++;
    this.refreshController.dispose();
    super.dispose();
  }

  private showFirstPage(page: T[], init: boolean) {
    this.list = page;
    this.onCompleted(page);
    this.refreshController.refreshCompleted();
    this.reportMore(page);
    if (init || this.empty) this.setIdle();
    else this.notifyListeners();
  }

  private showNothing() {
    this.list = [];
    this.refreshController.refreshCompleted();
    this.setEmpty();
  }

  /** Whether others follow the page that came last. */
  protected hasMore(page: T[]): boolean {
    return page.length >= this.pageSize;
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
