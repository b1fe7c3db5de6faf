import type { AskOptions } from '@/vesk_base/api/ask';
import { RefreshListViewStateModel } from '@/vesk_base/view_model/refresh_list_view_state_model';
import { EquipmentServeRecordApi } from '../../../api/cameras/equipment_apis';
import type { DeviceResEntity } from '../../../entity/cameras/device_res_entity';

/** All of the user's cameras, which the server returns in one reply. */
export class MyDeviceViewModel extends RefreshListViewStateModel<DeviceResEntity> {
  protected override async loadData({ quiet }: AskOptions) {
    return (await this.answerOf(new EquipmentServeRecordApi(), {}, { quiet })) ?? [];
  }

  updateDeviceName(name: string, index: number) {
    const device = this.list[index];
    if (device) device.name = name;
    this.notifyListeners();
  }
}
