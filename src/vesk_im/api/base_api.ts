/*
 * Gives the message module's requests their address. The getter reads imContext on each access, so
 * a request doesn't keep a copy of it; GetApi changes only the HTTP method.
 */
import { VeskBaseApi } from '@/vesk_base/api/vesk_base_api';
import type { NoParams } from '@/wexa_http/api';
import { HttpMethod } from '@/wexa_http/options';

import { imContext } from '../im_context';

/** The base of the message module's endpoints. */
export abstract class BaseApi<D = unknown, P extends object = NoParams> extends VeskBaseApi<D, P> {
  override get apiUrl() {
    return imContext.apiUrl;
  }
}

export abstract class GetApi<D = unknown, P extends object = NoParams> extends BaseApi<D, P> {
  override readonly httpMethod = HttpMethod.get;
}
