import { BaseApi } from '../base_api';

/** Has the server show the orders `orderIdList` as cards in the chat `chatGroupId`. */
export class ShareOrderCardApi extends BaseApi<
  unknown,
  { orderIdList: number[]; chatGroupId: number | null; userId: number | null }
> {
  override apiMethod() {
    return 'order/shareOrderCard';
  }
}
