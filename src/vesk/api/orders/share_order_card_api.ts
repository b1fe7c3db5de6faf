import { BaseApi } from '../base_api';

/** Makes the server send the orders `orderIdList` as cards to the chat `chatGroupId`. */
export class ShareOrderCardApi extends BaseApi<
  unknown,
  { orderIdList: number[]; chatGroupId: number | null; userId: number | null }
> {
  override apiMethod() {
    return 'order/shareOrderCard';
  }
}
