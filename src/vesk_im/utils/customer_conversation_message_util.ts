import { imContext } from '../im_context';

export class CustomerConversationMessageUtil {
  /** Whether the group is the customer's own line to the customer service. */
  static isUserCustomerConversation(groupId: string | null): boolean {
    return imContext.isUserApp && !!groupId?.endsWith('_2_13');
  }
}
