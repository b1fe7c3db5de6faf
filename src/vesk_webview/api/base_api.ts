import { VeskBaseApi } from '@/vesk_base/api/vesk_base_api';
import type { NoParams } from '@/wexa_http/api';

import { webModule } from '../web_module';

/** The base of the web module's endpoints. */
export abstract class BaseApi<D = unknown, P extends object = NoParams> extends VeskBaseApi<D, P> {
  override get apiUrl() {
    return webModule().apiUrl;
  }
}
