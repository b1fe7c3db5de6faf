/*
 * Reads and changes conversations through the SDK and parses its replies into entities. The list
 * comes in pages of at most 100 from `nextSeq` on, while single conversations are addressed by
 * group.
 */
import { ConversationEntity, ConversationPageEntity } from '../entity/conversation_entity';
import { sdk } from '../im_channel';

const PAGE_SIZE = 100;

export class ImConversationManager {
  async getConversationList({ nextSeq = 0 } = {}) {
    const page = await sdk.invoke('getConversationList', { nextSeq, count: PAGE_SIZE });
    return ConversationPageEntity.fromJson(page);
  }

  /** Null when the SDK knows no such conversation. */
  async getConversation({ groupID }: { groupID: string }) {
    // The SDK's id is built from the group's: group `42` becomes `group_42`.
    const found = await sdk.invoke('getConversation', { conversationID: `group_${groupID}` });
    return found === null ? null : ConversationEntity.fromJson(found);
  }

  deleteConversation({ groupID }: { groupID: string }) {
    return sdk.invoke<void>('deleteConversation', { conversationID: `group_${groupID}` });
  }

  /** A null text deletes the draft. */
  setConversationDraft(args: { conversationID: string; draftText: string | null }) {
    // Takes the complete conversation id, unlike the methods above, which add `group_` themselves.
    return sdk.invoke<void>('setConversationDraft', args);
  }
}
