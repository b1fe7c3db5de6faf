import { LogUtil } from '@/platform/log_util';
import { keyValue } from '@/platform/storage/key_value';
import type { KeyValueStore } from '@/platform/storage/key_value_store';

type Json = Record<string, unknown>;

const isOfChat = (message: Json, { userID, groupID }: Json) =>
  userID ? message.userID === userID : message.groupID === groupID;

const chatOf = ({ userID, groupID }: Json) => userID || groupID;

/** Text that the user has typed in a chat but not sent. */
export interface Draft {
  readonly conversationID: unknown;
  /** Null when the draft has been deleted. */
  readonly draftText: unknown;
  /** In seconds. */
  readonly draftTimestamp: number;
}

/**
 * Failed messages, which the service does not know. They stay at the end of their chats until the app deletes them, and
 * survive a restart. So do messages that were being sent when the app was killed, and drafts not saved on the service.
 */
export class FakeMessageStore {
  private readonly messages = new Map<unknown, Json>();
  private readonly sending = new Map<unknown, Json>();
  private readonly drafts = new Map<unknown, Draft>();
  /** The service's latest version of each conversation, by id. */
  private readonly conversations = new Map<unknown, Json>();
  /** Chats that the user has opened. Messages to other chats, such as live room heartbeats, are not worth storing. */
  private readonly openedChats = new Set<unknown>();
  private owner: string | null = null;
  private storage: KeyValueStore | null = null;

  /** Loads the user's unsent messages and drafts from storage. */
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

  /** Stores a message that is being sent. If the app is killed meanwhile, the message counts as failed. */
  begin(message: Json) {
    this.sending.set(message.msgID, message);
    this.save(message);
  }

  /** Forgets a message that has been sent. */
  end(message: Json) {
    if (this.sending.delete(message.msgID)) this.save(message);
  }

  /** Stores a message that could not be sent. Returns the conversations that this changes; so does `delete`. */
  add(message: Json): Json[] {
    this.sending.delete(message.msgID);
    this.messages.set(message.msgID, message);
    this.save(message);
    return this.conversationsOf(message);
  }

  /** Deletes a failed message. Returns null if there is none with this id. */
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

  /** Stores a draft. Returns the conversations that this changes. */
  write(draft: Draft): Json[] {
    this.drafts.set(draft.conversationID, draft);
    this.saveDrafts();
    const conversation = this.conversations.get(draft.conversationID);
    return conversation ? this.complete([conversation]) : [];
  }

  /** False once the user has edited the draft again. */
  isLatest(draft: Draft) {
    return this.drafts.get(draft.conversationID) === draft;
  }

  /** Forgets a draft that the service has saved, unless the user has edited it since. */
  endDraft(draft: Draft) {
    if (!this.isLatest(draft)) return;
    const { conversationID } = draft;
    this.drafts.delete(conversationID);
    this.saveDrafts();
    const conversation = this.conversations.get(conversationID);
    if (conversation) this.conversations.set(conversationID, { ...conversation, ...draft });
  }

  /** Clears the memory, but not the storage. A logout deletes the storage too, with the user's other settings. */
  clear() {
    this.owner = this.storage = null;
    for (const it of [this.messages, this.sending, this.drafts, this.conversations, this.openedChats])
      it.clear();
  }

  /** The failed messages of one chat, newest first. */
  of(chat: Json): Json[] {
    return [...this.messages.values()].filter(it => isOfChat(it, chat)).reverse();
  }

  /** Adds its latest draft to each conversation, and its failed message as `lastMessage` if there is no newer one. */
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
    const all = [...this.messages.values(), ...this.sending.values()];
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
      // A full disk must not prevent the message from being sent.
      LogUtil.e(error);
    }
  }
}
