import { RefreshListViewStateModel } from '@/vesk_base/view_model/refresh_list_view_state_model';
import type { HttpData } from '@/wexa_http/http_data';

/** A list that shows its empty view after a failed first load too, and knows which of the two it was. */
export abstract class AskedListViewModel<T> extends RefreshListViewStateModel<T> {
  hasFailed = false;

  /** What `loadData` answers for a reply: null for a failure, so that the rows stay and the page is asked again. */
  protected rowsOf({ success }: HttpData<unknown>, rows: T[] | null | undefined): T[] | null {
    this.hasFailed = !success;
    return success ? (rows ?? []) : null;
  }
}
