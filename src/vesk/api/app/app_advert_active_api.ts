/*
 * Defines the request that reports an installation, and its reply, whose `result` callers can
 * compare with the success code 1 held on the class.
 */
import { int, record } from '@/vesk_base/entity/record';

import { BaseApi } from '../base_api';

class AppAdvertActiveEntity extends record({ result: int }) {}

/** Reports the installation of the app to the advertiser. */
export class AppAdvertActiveApi extends BaseApi<
  AppAdvertActiveEntity,
  { os: string; idfa: string | null; imei: string; androidId: string; oaid: string }
> {
  static readonly adverActionSuccess = 1;
  override readonly entity = AppAdvertActiveEntity;
  override apiMethod() {
    return 'advert/activate';
  }
}
