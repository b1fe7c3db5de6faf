import { imContext } from '../im_context';

export class CustomerConversationMessageUtil {
  /** Whether the group is the customer's chat with the customer service. */
  static isUserCustomerConversation(groupId: string | null): boolean {
    return imContext.isUserApp && !!groupId?.endsWith('_2_13');
  }
}
