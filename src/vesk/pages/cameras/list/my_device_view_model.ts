import { EquipmentServeRecordApi } from '../../../api/cameras/equipment_apis';
import type { DeviceResEntity } from '../../../entity/cameras/device_res_entity';
import { AskedListViewModel } from '../../../view_model/asked_list_view_model';

/** All of the user's cameras; they come in one reply. */
export class MyDeviceViewModel extends AskedListViewModel<DeviceResEntity> {
  protected override async loadData() {
    const reply = await this.ask(new EquipmentServeRecordApi());
    return this.rowsOf(reply, reply.result);
  }

  updateDeviceName(name: string, index: number) {
    const device = this.list[index];
    if (device) device.name = name;
    this.notifyListeners();
  }
}
