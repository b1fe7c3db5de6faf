import { VeskIM } from '../vesk_im';

export class CustomerConversationMessageUtil {
  /** Whether the group is the customer's own line to the customer service. */
  static isUserCustomerConversation(groupId: string | null): boolean {
    return VeskIM.instance.isUserApp && !!groupId?.endsWith('_2_13');
  }
}
