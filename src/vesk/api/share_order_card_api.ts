import { BaseApi } from './base_api';

/** Has the server show the orders `orderIdList` as cards in the chat `chatGroupId`. */
export class ShareOrderCardApi extends BaseApi {
  override apiMethod() {
    return 'order/shareOrderCard';
  }
}
