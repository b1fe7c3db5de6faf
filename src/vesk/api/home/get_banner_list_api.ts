/*
 * Loads the banners with a GET request, one `BannerListRes` per row.
 */
import { BannerListRes } from '../../entity/home/banner_list_res';
import { GetApi } from '../base_api';

export class GetBannerListApi extends GetApi<BannerListRes[]> {
  override readonly row = BannerListRes;
  override apiMethod() {
    return 'banner/list';
  }
}
