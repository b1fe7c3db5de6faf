/*
 * Points the app's endpoints at the app server and adds a variant fixed to GET. The address comes
 * from a getter, so it is looked up at each access.
 */
import { VeskBaseApi } from '@/vesk_base/api/vesk_base_api';
import type { NoParams } from '@/wexa_http/api';
import { HttpMethod } from '@/wexa_http/options';

import { ServerUrl } from '../config/server_url';

/** The base of the app's endpoints. */
export abstract class BaseApi<D = unknown, P extends object = NoParams> extends VeskBaseApi<D, P> {
  override get apiUrl() {
    return ServerUrl.instance.appUrl;
  }
}

export abstract class GetApi<D = unknown, P extends object = NoParams> extends BaseApi<D, P> {
  override readonly httpMethod = HttpMethod.get;
}
