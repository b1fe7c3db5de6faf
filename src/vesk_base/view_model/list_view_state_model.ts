import type { AskOptions } from '../api/ask';
import { ViewStateModel } from './view_state_model';

/** Loads a list page by page. */
export abstract class ListViewStateModel<T> extends ViewStateModel {
  list: T[] = [];

  /** Rows per page. A page with fewer rows is the last one. */
  get pageSize() {
    return 10;
  }

  /** Loads one page, counted from 1. Returns an empty one if the server has no more rows, and throws on a failure. */
  protected abstract loadData(options: { pageNum: number } & AskOptions): Promise<T[]>;

  /** Called with each loaded page that has rows. */
  protected onCompleted(_page: T[]) {}

  /** Resolves with null after a failure. */
  abstract refresh(): Promise<T[] | null>;

  /** The first load, and its retries. */
  async initData() {
    this.setBusy();
    if (await this.checkNet()) this.setNoNet();
    else await this.refresh();
  }
}
