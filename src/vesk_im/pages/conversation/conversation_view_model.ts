import { BusinessType } from '../../config/vesk_im_config';
import type { ChatConversationEntity } from '../../entity/chat/chat_conversation_entity';
import { BaseConversationViewModel } from './base_conversation_view_model';

/** The customer's chats, with the one with the customer service at the top. */
export class ConversationViewModel extends BaseConversationViewModel {
  protected override readonly statusField = 'serveStatus';

  protected override isPinned(row: ChatConversationEntity) {
    return row.businessType === BusinessType.customerService;
  }
}
