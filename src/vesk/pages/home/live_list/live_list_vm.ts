import { RefreshListViewStateModel } from '@/vesk_base/view_model/refresh_list_view_state_model';
import { type ListLiveTypeEntity, LiveListTypeApi } from '@/vesk_im/api/public_room_apis';

/** The tabs of the live list. */
export class LiveListVm extends RefreshListViewStateModel<ListLiveTypeEntity> {
  protected override async loadData() {
    const { success, result, message } = await this.ask(new LiveListTypeApi(), {}, { quiet: true });
    if (!success) throw new Error(message);
    return result ?? [];
  }

  /** The tab of a kind; the first one when there is none. */
  indexOf(type: number) {
    return Math.max(
      this.list.findIndex(it => it.type === type),
      0,
    );
  }
}
