import { HttpMethod } from '@/wexa_http/options';

import { CanUpdateInfo } from '../../entity/mine/can_update_info';
import { BaseApi, GetApi } from '../base_api';

export class CanUpdateInfoApi extends GetApi<CanUpdateInfo, { braskId: number | null }> {
  override readonly entity = CanUpdateInfo;
  override apiMethod() {
    return 'employeeInfo/canUpdate';
  }
}

/** The server accepts one change per request. */
export type ProfileChange =
  { avatar: string } | { backgroundImg: string } | { gender: number } | { name: string };

export class FixMyPersonalInfoApi extends BaseApi<unknown, ProfileChange> {
  override readonly httpMethod = HttpMethod.put;
  override apiMethod() {
    return 'mycenter/person';
  }
}
