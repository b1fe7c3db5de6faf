import { LogUtil } from '@/platform/log_util';
import { keyValue } from '@/platform/storage/key_value';
import type { KeyValueStore } from '@/platform/storage/key_value_store';

type Json = Record<string, unknown>;

const isOfChat = (message: Json, { userID, groupID }: Json) =>
  userID ? message.userID === userID : message.groupID === groupID;

const chatOf = ({ userID, groupID }: Json) => userID || groupID;

/**
 * Messages that did not leave. The service knows nothing of them; they end their chats until the app deletes them, and
 * outlive the app. So do those that are on their way when it ends.
 */
export class UnsentMessages {
  private readonly messages = new Map<unknown, Json>();
  private readonly underWay = new Map<unknown, Json>();
  /** As the service has told of them last, by their ids. */
  private readonly conversations = new Map<unknown, Json>();
  /** Those that the user has looked into. What else is sent, such as signs of life in a live room, is nobody's to read. */
  private readonly openedChats = new Set<unknown>();
  private owner: string | null = null;
  private storage: KeyValueStore | null = null;

  /** Brings back what the user had not sent when the app ended. */
  async open(owner: string) {
    if (owner === this.owner) return;
    this.clear();
    this.owner = owner;
    const storage = await keyValue.openPreferences();
    if (owner !== this.owner) return;
    this.storage = storage;
    const kept = storage.get(this.key);
    for (const text of Array.isArray(kept) ? kept : []) {
      const message = JSON.parse(text) as Json;
      this.messages.set(message.msgID, message);
      this.openedChats.add(chatOf(message));
    }
  }

  get ids() {
    return [...this.messages.keys()];
  }

  openChat(chat: Json) {
    this.openedChats.add(chatOf(chat));
  }

  begin(message: Json) {
    this.underWay.set(message.msgID, message);
    this.save(message);
  }

  end(message: Json) {
    if (this.underWay.delete(message.msgID)) this.save(message);
  }

  /** Answers the conversations that have changed by it; so does `delete`. */
  add(message: Json): Json[] {
    this.underWay.delete(message.msgID);
    this.messages.set(message.msgID, message);
    this.save(message);
    return this.conversationsOf(message);
  }

  /** Null for a message that is not among these. */
  delete(msgID: unknown): Json[] | null {
    const message = this.messages.get(msgID);
    if (!message) return null;
    this.messages.delete(msgID);
    this.save(message);
    return this.conversationsOf(message);
  }

  /** For the end of a session. What is stored goes with the user's other settings, if she logs out. */
  clear() {
    this.owner = this.storage = null;
    for (const it of [this.messages, this.underWay, this.conversations, this.openedChats]) it.clear();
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

  private get key() {
    return `easy_im_unsent_${this.owner}`;
  }

  private save(changed: Json) {
    if (!this.storage || !this.openedChats.has(chatOf(changed))) return;
    const lasting = [...this.messages.values(), ...this.underWay.values()].filter(it =>
      this.openedChats.has(chatOf(it)),
    );
    try {
      if (lasting.length)
        this.storage.set(
          this.key,
          lasting.map(it => JSON.stringify(it)),
        );
      else this.storage.remove(this.key);
    } catch (error) {
      // A full storage keeps no message from leaving.
      LogUtil.e(error);
    }
  }
}
