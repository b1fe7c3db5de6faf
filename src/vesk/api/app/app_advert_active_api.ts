import { int, record } from '@/vesk_base/entity/record';

import { BaseApi } from '../base_api';

class AppAdvertActiveEntity extends record({ result: int }) {}

/** Tells the advertiser that the app has been installed. */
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
