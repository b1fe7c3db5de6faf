import { ViewStateModel } from './view_state_model';

/** Loads a list page by page. */
export abstract class ListViewStateModel<T> extends ViewStateModel {
  list: T[] = [];

  /** A shorter page is the last one. */
  get pageSize() {
    return 10;
  }

  /** One page, counted from 1. */
  protected abstract loadData(options: { pageNum: number }): Promise<T[] | null>;

  /** Gets each page that brings something. */
  protected onCompleted(_page: T[]) {}

  abstract refresh(options?: { init?: boolean }): Promise<T[] | null>;

  /** The first load, also of another try. */
  async initData() {
    this.setBusy();
    if (await this.checkNet()) this.setNoNet();
    else await this.refresh({ init: true });
  }
}
