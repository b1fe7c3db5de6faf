import { RefreshListViewStateModel } from '@/vesk_base/view_model/refresh_list_view_state_model';
import { type ListLiveTypeEntity, LiveListTypeApi } from '@/vesk_im/api/public_room_apis';

/** The tabs of the live list. */
export class LiveListVm extends RefreshListViewStateModel<ListLiveTypeEntity> {
  protected override async loadData() {
    return (await this.answerOf(new LiveListTypeApi(), {}, { quiet: true })) ?? [];
  }

  /** The tab of a kind; the first one when there is none. */
  indexOf(type: number) {
    return Math.max(
      this.list.findIndex(it => it.type === type),
      0,
    );
  }
}
