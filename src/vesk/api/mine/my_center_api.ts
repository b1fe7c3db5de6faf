import { HttpMethod } from '@/wexa_http/options';

import { CanUpdateInfo } from '../../entity/mine/can_update_info';
import { BaseApi } from '../base_api';

export class CanUpdateInfoApi extends BaseApi<CanUpdateInfo, { braskId: number | null }> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'employeeInfo/canUpdate';
  }
  override onExtractResult(data: unknown) {
    return CanUpdateInfo.fromJson(data);
  }
}

/** The server takes one change a call. */
export type ProfileChange =
  { avatar: string } | { backgroundImg: string } | { gender: number } | { name: string };

export class FixMyPersonalInfoApi extends BaseApi<unknown, ProfileChange> {
  override readonly httpMethod = HttpMethod.put;
  override apiMethod() {
    return 'mycenter/person';
  }
}
