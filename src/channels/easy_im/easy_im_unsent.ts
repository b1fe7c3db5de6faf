type Json = Record<string, unknown>;

const isOfChat = (message: Json, { userID, groupID }: Json) =>
  userID ? message.userID === userID : message.groupID === groupID;

/** Messages that did not leave. The service knows nothing of them; they end their chats until the app deletes them. */
export class UnsentMessages {
  private readonly messages = new Map<unknown, Json>();
  /** As the service has told of them last, by their ids. */
  private readonly conversations = new Map<unknown, Json>();

  /** Answers the conversations that have changed by it; so does `delete`. */
  add(message: Json): Json[] {
    this.messages.set(message.msgID, message);
    return this.conversationsOf(message);
  }

  /** Null for a message that is not among these. */
  delete(msgID: unknown): Json[] | null {
    const message = this.messages.get(msgID);
    this.messages.delete(msgID);
    return message ? this.conversationsOf(message) : null;
  }

  clear() {
    this.messages.clear();
    this.conversations.clear();
  }

  /** Those of one chat, newest first. */
  of(chat: Json): Json[] {
    return [...this.messages.values()].filter(it => isOfChat(it, chat)).reverse();
  }

  /** The service's conversations, each with its unsent message unless something has been said since. */
  complete(conversations: Json[]): Json[] {
    return conversations.map(conversation => {
      this.conversations.set(conversation.conversationID, conversation);
      const [failed] = this.of(conversation);
      const lastTime = Number((conversation.lastMessage as Json | null)?.timestamp ?? 0);
      return failed && Number(failed.timestamp) >= lastTime
        ? { ...conversation, lastMessage: failed }
        : conversation;
    });
  }

  private conversationsOf(message: Json) {
    return this.complete([...this.conversations.values()].filter(it => isOfChat(message, it)));
  }
}
