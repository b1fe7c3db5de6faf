import type { GroupInfoEntity } from '@/easy_im/entity/group_entity';
import type { MessageNode } from '@/easy_im/entity/message_node';
import type { UserEntity } from '@/easy_im/entity/user_entity';
import type { Json } from '@/vesk_base/entity/record';

/** The content of a message, with the URL of its file if it has one. */
export type Node = Json<MessageNode> & { url?: string; snapshotUrl?: string };

interface Member {
  userID: string;
  /** In seconds since the epoch. */
  joinTime: number;
}

export interface Group extends Json<Omit<GroupInfoEntity, 'memberCount'>> {
  groupID: string;
  /** A live room ("AVChatRoom") is open to all users and appears in no list of chats. */
  groupType: 'Public' | 'AVChatRoom';
  members: Member[];
}

export interface Message {
  msgID: string;
  sender: string;
  /** In seconds since the epoch. */
  timestamp: number;
  seq: number;
  node: Node;
  isRevoked?: boolean;
}

/** Describes the generated older messages of a very long chat. Storing them would make each save slow. */
export interface Past {
  people: [string, string];
  count: number;
  /** All generated messages are older than this time, in seconds since the epoch. */
  end: number;
}

export type Person = Json<UserEntity> & { userID: string };

/** A chat in the list of one user. */
export interface Entry {
  /** The user has read the messages up to this number. */
  readSeq: number;
  /** Messages up to this number are hidden, because the user has deleted the conversation; 0 if never deleted. */
  clearedSeq: number;
  /** The ids of single messages that the user has deleted; the other participants still see them. */
  deleted?: string[];
  draftText?: string | null;
  draftTimestamp?: number;
}

export interface Chats {
  /** Chat users without an account, such as staff with automatic replies and the senders of notifications. */
  people: Record<string, Person>;
  groups: Record<string, Group>;
  /** By the key of the chat: the group's id, or the two users' ids, sorted and joined by "|". */
  messages: Record<string, Message[]>;
  /** By the key of the chat, like `messages`. */
  pasts: Record<string, Past>;
  /** By user id, then by conversation id. */
  entries: Record<string, Record<string, Entry>>;
}
