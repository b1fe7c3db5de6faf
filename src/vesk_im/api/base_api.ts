import { VeskBaseApi } from '@/vesk_base/api/vesk_base_api';

import { VeskIM } from '../vesk_im';

/** The base of the message module's endpoints. */
export abstract class BaseApi<D = null> extends VeskBaseApi<D> {
  override get apiUrl() {
    return VeskIM.instance.apiUrl;
  }
}
