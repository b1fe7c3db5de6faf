import { HttpMethod } from '@/wexa_http/options';

import { BannerListRes } from '../../entity/home/banner_list_res';
import { BaseApi } from '../base_api';

export class GetBannerListApi extends BaseApi<BannerListRes[]> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'banner/list';
  }
  override onExtractResult(data: unknown) {
    return Array.isArray(data) ? BannerListRes.listFrom(data) : [];
  }
}
