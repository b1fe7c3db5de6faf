import { GetApi } from '../base_api';

export class QueryToBePaidOrderNumApi extends GetApi<number> {
  override apiMethod() {
    return 'order/queryToBePaidOrderNum';
  }
  override onExtractResult(data: unknown) {
    return Number.isSafeInteger(data) ? (data as number) : 0;
  }
}
