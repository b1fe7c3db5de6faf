/*
 * Lists the user's cameras and sends commands to a single one. The commands build the camera's id
 * into the path and name it in `pathOnly`, which sets it apart from the other parameters.
 */
import { HttpMethod } from '@/wexa_http/options';

import { DeviceResEntity } from '../../entity/cameras/device_res_entity';
import { BaseApi, GetApi } from '../base_api';

/** The user's cameras. */
export class EquipmentServeRecordApi extends GetApi<DeviceResEntity[]> {
  override readonly row = DeviceResEntity;
  override apiMethod() {
    return 'equipmentServeRecord/list';
  }
}

/** Makes a camera play an uploaded voice message. */
export class EquipmentSendAudioApi extends BaseApi<unknown, { id: number; audioUrl: string }> {
  override readonly pathOnly = ['id'];
  override apiMethod({ id }: { id: number }) {
    return `equipmentServeRecord/${id}/sendAudio`;
  }
}

export class EquipmentRenameDeviceApi extends BaseApi<unknown, { id: number; name: string }> {
  override readonly httpMethod = HttpMethod.put;
  /**
   * With id 12 the path is `equipmentServeRecord/12/renameDevice`, which leaves `name` as the
   * parameter outside the path.
   */
  override readonly pathOnly = ['id'];
  override apiMethod({ id }: { id: number }) {
    return `equipmentServeRecord/${id}/renameDevice`;
  }
}
