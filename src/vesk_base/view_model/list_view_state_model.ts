import { ViewStateModel } from './view_state_model';

/** Loads a list page by page. */
export abstract class ListViewStateModel<T> extends ViewStateModel {
  list: T[] = [];

  /** A shorter page is the last one. */
  get pageSize() {
    return 10;
  }

  /** One page, counted from 1; an empty one when the server says that there is no more. A failure is thrown. */
  protected abstract loadData(options: { pageNum: number }): Promise<T[]>;

  /** Gets each page that brings something. */
  protected onCompleted(_page: T[]) {}

  /** Null after a failure. */
  abstract refresh(): Promise<T[] | null>;

  /** The first load, also of another try. */
  async initData() {
    this.setBusy();
    if (await this.checkNet()) this.setNoNet();
    else await this.refresh();
  }
}
