/*
 * Holds the text of a camera's name while it is edited, and sends it to the server. `setName`
 * stores the input and notifies the listeners. `editDeviceName` checks the id and the text before
 * it sends anything, and only after a successful save writes the name into `arg` and calls its
 * callback.
 */
import { ask } from '@/vesk_base/api/ask';
import { OnePress } from '@/vesk_base/utils/one_press';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

import { EquipmentRenameDeviceApi } from '../../../api/cameras/equipment_apis';
import { RegExpUtils } from '../../../utils/regexp_utils';
import type { DeviceDetailArg } from '../device_detail_arg';

export class DecorationLiveEditDeviceNameViewModel extends ViewStateModel {
  name: string;
  private readonly saving = new OnePress({ shutAfterSuccess: true });

  constructor(private readonly arg: DeviceDetailArg) {
    super();
    this.name = arg.equipmentName ?? '';
  }

  setName(name: string) {
    this.name = name;
    this.notifyListeners();
  }

  /** Saves the name and returns it, or null if that fails. Tells the list of cameras even if this page has closed. */
  async editDeviceName(): Promise<string | null> {
    // Both values are read before the wait, so the name that is announced is the one that was
    // sent, even if `setName` runs in the meantime.
    const { arg, name } = this;
    const { id } = arg;
    if (id === null) return null;
    if (!RegExpUtils.isHouseAddressRegExp(name)) {
      ToastUtil.showNegativeToast('格式错误!(限中文,英文,数字)');
      return null;
    }
    const rename = async () => (await ask(new EquipmentRenameDeviceApi(), { id, name })).success;
    if (!(await this.saving.run(rename))) return null;

    ToastUtil.showPositiveToast('修改成功');
    arg.equipmentName = name;
    arg.onNameChanged?.(name, arg.index);
    return name;
  }
}
