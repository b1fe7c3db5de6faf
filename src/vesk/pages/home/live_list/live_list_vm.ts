import { RefreshListViewStateModel } from '@/vesk_base/view_model/refresh_list_view_state_model';
import { type ListLiveTypeEntity, LiveListTypeApi } from '@/vesk_im/api/public_room_apis';

/** The tabs of the live list. */
export class LiveListVm extends RefreshListViewStateModel<ListLiveTypeEntity> {
  protected override async loadData() {
    return (await this.answerOf(new LiveListTypeApi(), {}, { quiet: true })) ?? [];
  }

  /** Index of the tab for a type; 0 if there is no such tab. */
  indexOf(type: number) {
    return Math.max(
      this.list.findIndex(it => it.type === type),
      0,
    );
  }
}
