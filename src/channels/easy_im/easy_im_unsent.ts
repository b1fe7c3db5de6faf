import { LogUtil } from '@/platform/log_util';
import { keyValue } from '@/platform/storage/key_value';
import type { KeyValueStore } from '@/platform/storage/key_value_store';

type Json = Record<string, unknown>;

const isOfChat = (message: Json, { userID, groupID }: Json) =>
  userID ? message.userID === userID : message.groupID === groupID;

const chatOf = ({ userID, groupID }: Json) => userID || groupID;

/** What somebody has begun to write in a chat. */
export interface Draft {
  readonly conversationID: unknown;
  /** Null when there is none any more. */
  readonly draftText: unknown;
  /** In seconds. */
  readonly draftTimestamp: number;
}

/**
 * Messages that did not leave. The service knows nothing of them; they end their chats until the app deletes them, and
 * outlive the app. So do those that are on their way when it ends, and drafts that the service does not have yet.
 */
export class UnsentMessages {
  private readonly messages = new Map<unknown, Json>();
  private readonly underWay = new Map<unknown, Json>();
  private readonly drafts = new Map<unknown, Draft>();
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
    const drafts = storage.get(this.draftsKey);
    for (const text of Array.isArray(drafts) ? drafts : []) {
      const draft = JSON.parse(text) as Draft;
      this.drafts.set(draft.conversationID, draft);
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

  get allDrafts() {
    return [...this.drafts.values()];
  }

  /** Answers the conversations that have changed by it. */
  write(draft: Draft): Json[] {
    this.drafts.set(draft.conversationID, draft);
    this.saveDrafts();
    const conversation = this.conversations.get(draft.conversationID);
    return conversation ? this.complete([conversation]) : [];
  }

  /** Whether the user has not written on since. */
  isLatest(draft: Draft) {
    return this.drafts.get(draft.conversationID) === draft;
  }

  /** The service has it. */
  endDraft(draft: Draft) {
    if (!this.isLatest(draft)) return;
    const { conversationID } = draft;
    this.drafts.delete(conversationID);
    this.saveDrafts();
    const conversation = this.conversations.get(conversationID);
    if (conversation) this.conversations.set(conversationID, { ...conversation, ...draft });
  }

  /** For the end of a session. What is stored goes with the user's other settings, if she logs out. */
  clear() {
    this.owner = this.storage = null;
    for (const it of [this.messages, this.underWay, this.drafts, this.conversations, this.openedChats])
      it.clear();
  }

  /** Those of one chat, newest first. */
  of(chat: Json): Json[] {
    return [...this.messages.values()].filter(it => isOfChat(it, chat)).reverse();
  }

  /** The service's conversations, each with its latest draft, and with its unsent message unless something has been said since. */
  complete(conversations: Json[]): Json[] {
    return conversations.map(known => {
      this.conversations.set(known.conversationID, known);
      const conversation: Json = { ...known, ...this.drafts.get(known.conversationID) };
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

  private get draftsKey() {
    return `easy_im_drafts_${this.owner}`;
  }

  private save(changed: Json) {
    if (!this.openedChats.has(chatOf(changed))) return;
    const all = [...this.messages.values(), ...this.underWay.values()];
    this.store(
      this.key,
      all.filter(it => this.openedChats.has(chatOf(it))),
    );
  }

  private saveDrafts() {
    this.store(this.draftsKey, this.allDrafts);
  }

  private store(key: string, lasting: object[]) {
    if (!this.storage) return;
    try {
      if (lasting.length)
        this.storage.set(
          key,
          lasting.map(it => JSON.stringify(it)),
        );
      else this.storage.remove(key);
    } catch (error) {
      // A full storage keeps no message from leaving.
      LogUtil.e(error);
    }
  }
}
