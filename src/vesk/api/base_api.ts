import { VeskBaseApi } from '@/vesk_base/api/vesk_base_api';

import { ServerUrl } from '../config/server_url';

/** The base of the app's endpoints. */
export abstract class BaseApi<D = null> extends VeskBaseApi<D> {
  override get apiUrl() {
    return ServerUrl.instance.appUrl;
  }
}
