/*
 * Keeps the sandbox's chats and shows them as each participant sees them. Messages are stored once
 * for all participants, under `Chat.key`, while read positions, deletions and drafts belong to an
 * entry per viewer and chat id. What the app gets is computed on each request: `history` joins the
 * generated past to the stored messages, `visible` drops what the viewer has deleted, and
 * `showMessage` and `showConversation` add names and read states. Changes are made directly in the
 * opened data; saving them is not done here.
 */
import type { ConversationEntity } from '@/easy_im/entity/conversation_entity';
import type { MessageEntity } from '@/easy_im/entity/message_entity';
import { MessageElemTypeEnum as NodeType } from '@/easy_im/entity/message_node';
import type { UserEntity } from '@/easy_im/entity/user_entity';
import type { Json } from '@/vesk_base/entity/record';

import type { Accounts } from '../accounts';
import { chatSeed } from '../seed/chat/chats';
import type { Store } from '../store';
import { messagesOf } from './long_past';
import type { Chats, Entry, Group, Message, Person } from './types';

const SENT = 2;
const REVOKED = 6;

/** A chat from the point of view of one participant, the viewer. */
export class Chat {
  /**
   * Null in a group chat, as `groupID` is in a chat of two. Both are null if the id has neither
   * form.
   */
  readonly userID: string | null;
  readonly groupID: string | null;

  /** `id` is the SDK's conversation id: "c2c_" and the other user's id, or "group_" and the group's id. */
  constructor(
    readonly viewer: string,
    readonly id: string,
  ) {
    // "group_trv_1001_2_13" gives the kind "group" and the id "trv_1001_2_13", because the pattern
    // splits at the first underscore after the kind.
    const [, kind, other = ''] = /^(c2c|group)_(.+)$/s.exec(id) ?? [];
    this.userID = kind === 'c2c' ? other : null;
    this.groupID = kind === 'group' ? other : null;
  }

  /** Identifies the chat; the same for all its participants. */
  get key() {
    // Sorting makes both sides agree: Anna's "c2c_brask_1002" and Ben's "c2c_brask_1001" both give
    // "brask_1001|brask_1002".
    return this.groupID ?? [this.viewer, this.userID].sort().join('|');
  }
}

/** The stored chats, and each participant's view of them. */
export class ChatBook {
  private readonly chats: Chats;

  constructor(
    store: Store,
    private readonly accounts: Accounts,
  ) {
    this.chats = store.open('im_chats', chatSeed);
  }

  get groups() {
    return Object.values(this.chats.groups);
  }

  group(groupID: unknown): Group | null {
    return lookUp(this.chats.groups, groupID);
  }

  addGroup(group: Group) {
    this.chats.groups[group.groupID] = group;
  }

  /**
   * The group's messages and the entries in its participants' lists stay; `leave` removes an
   * entry.
   */
  removeGroup({ groupID }: Group) {
    delete this.chats.groups[groupID];
  }

  addPerson(person: Person) {
    this.chats.people[person.userID] = person;
  }

  /** True for users who can sign in to the app, false for people who exist only in chats. */
  isAccount(userID: string) {
    return this.accounts.all.some(it => it.tid === userID);
  }

  person(userID: unknown): Json<UserEntity> | null {
    const account = this.accounts.all.find(it => it.tid === userID);
    if (!account) return lookUp(this.chats.people, userID);
    return { userID: account.tid, nickName: account.name, faceUrl: account.avatar };
  }

  /** The stored messages, oldest first, without those that `long_past.ts` generates for a very long chat. */
  messages({ key }: Chat): Message[] {
    // The array is the kept one, created on first use, so a message pushed to it becomes part of
    // the chat.
    return (this.chats.messages[key] ??= []);
  }

  /** The chats in the viewer's list. */
  chatsOf(viewer: string): Chat[] {
    return Object.keys(this.chats.entries[viewer] ?? {}).map(id => new Chat(viewer, id));
  }

  entry({ viewer, id }: Chat): Entry | null {
    return this.chats.entries[viewer]?.[id] ?? null;
  }

  /** Adds the chat to its viewer's list, unless it is there already. */
  enter(chat: Chat): Entry {
    const entries = (this.chats.entries[chat.viewer] ??= {});
    return (entries[chat.id] ??= { readSeq: 0, clearedSeq: 0 });
  }

  /**
   * Drops the read position, draft and deletions too, so a later `enter` begins at zero. Other
   * participants keep their entries.
   */
  leave({ viewer, id }: Chat) {
    delete this.chats.entries[viewer]?.[id];
  }

  /**
   * Searches the viewer's own list alone, so a message from somebody else's chat yields null.
   * Messages that the viewer has deleted are still found.
   */
  find(viewer: string, msgID: unknown): { chat: Chat; message: Message } | null {
    for (const chat of this.chatsOf(viewer)) {
      const message = this.history(chat).findLast(it => it.msgID === msgID);
      if (message) return { chat, message };
    }
    return null;
  }

  private history(chat: Chat): Message[] {
    const past = lookUp(this.chats.pasts, chat.key);
    return past ? messagesOf(chat.key, past).concat(this.messages(chat)) : this.messages(chat);
  }

  /** The messages that the viewer has not deleted, oldest first. */
  visible(chat: Chat, messages = this.history(chat)): Message[] {
    // For a chat outside the list nothing counts as deleted. With `clearedSeq` 5, messages 1 to 5
    // are hidden and 6 is the first one shown.
    const { clearedSeq = 0, deleted = [] } = this.entry(chat) ?? {};
    return messages.filter(it => it.seq > clearedSeq && !deleted.includes(it.msgID));
  }

  lastMessage(chat: Chat): Message | undefined {
    // Tries the stored messages first, which avoids generating a long past unless none of them is
    // visible.
    return this.visible(chat, this.messages(chat)).at(-1) ?? this.visible(chat).at(-1);
  }

  showMessage(chat: Chat, message: Message): Json<MessageEntity> {
    const { msgID, timestamp, sender, seq, node, isRevoked } = message;
    const { viewer, userID, groupID } = chat;
    const person = this.person(sender);
    // The same chat as the other user sees it, whose `readSeq` tells how far that user has read.
    // Groups have no such peer, so `peerRead` is false there for sequence numbers above 0.
    const peer = userID === null ? null : this.entry(new Chat(userID, `c2c_${viewer}`));
    return {
      msgID,
      timestamp,
      sender,
      nickName: person?.nickName,
      faceUrl: person?.faceUrl,
      groupID,
      userID,
      status: isRevoked ? REVOKED : SENT,
      elemType: node.nodeType,
      self: sender === viewer,
      read: sender === viewer || seq <= (this.entry(chat)?.readSeq ?? 0),
      peerRead: seq <= (peer?.readSeq ?? 0),
      seq,
      note: noteOf(node),
      node,
    };
  }

  showConversation(chat: Chat): Json<ConversationEntity> {
    const { id, viewer, userID, groupID } = chat;
    const entry = this.entry(chat);
    const group = this.group(groupID);
    const person = this.person(userID);
    const last = this.lastMessage(chat);
    // Leaves out the generated past, which therefore never counts as unread.
    const unread = this.visible(chat, this.messages(chat)).filter(
      it =>
        it.seq > (entry?.readSeq ?? 0) &&
        it.sender !== viewer &&
        !it.isRevoked &&
        it.node.nodeType !== NodeType.GroupTips,
    );
    return {
      conversationID: id,
      type: groupID === null ? 1 : 2,
      userID,
      groupID,
      showName: group?.groupName ?? person?.nickName ?? null,
      faceUrl: group?.faceUrl ?? person?.faceUrl ?? null,
      recvOpt: 0,
      groupType: group?.groupType ?? null,
      unreadCount: unread.length,
      lastMessage: last && this.showMessage(chat, last),
      draftText: entry?.draftText ?? null,
      draftTimestamp: entry?.draftTimestamp ?? 0,
    };
  }
}

/**
 * Ids may be of any type. `hasOwn` keeps names such as "constructor" from finding inherited
 * properties.
 */
const lookUp = <T>(all: Record<string, T>, id: unknown) =>
  typeof id === 'string' && Object.hasOwn(all, id) ? all[id]! : null;

const WORDS: Partial<Record<NodeType, string>> = {
  [NodeType.Image]: '[图片]',
  [NodeType.Sound]: '[语音]',
  [NodeType.Video]: '[视频]',
};

const noteOf = (node: Message['node']) =>
  'content' in node ? node.content : (WORDS[node.nodeType ?? NodeType.None] ?? '');
