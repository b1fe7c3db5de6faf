import { HttpMethod } from '@/wexa_http/options';

import { BaseApi } from '../base_api';

export class QueryToBePaidOrderNumApi extends BaseApi<number> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'order/queryToBePaidOrderNum';
  }
  override onExtractResult(data: unknown) {
    return Number.isSafeInteger(data) ? (data as number) : 0;
  }
}
