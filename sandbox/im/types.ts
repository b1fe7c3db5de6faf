import type { GroupInfoEntity } from '@/easy_im/entity/group_entity';
import type { MessageNode } from '@/easy_im/entity/message_node';
import type { UserEntity } from '@/easy_im/entity/user_entity';
import type { Json } from '@/vesk_base/entity/record';

/** The content of a message, with the address of its file where it has one. */
export type Node = Json<MessageNode> & { url?: string; snapshotUrl?: string };

interface Member {
  userID: string;
  /** Seconds. */
  joinTime: number;
}

export interface Group extends Json<Omit<GroupInfoEntity, 'memberCount'>> {
  groupID: string;
  /** A live room ("AVChatRoom") is open to everybody and stands in no list of chats. */
  groupType: 'Public' | 'AVChatRoom';
  members: Member[];
}

export interface Message {
  msgID: string;
  sender: string;
  /** Seconds. */
  timestamp: number;
  seq: number;
  node: Node;
  isRevoked?: boolean;
}

/** What two people have said before the messages that are kept. It would make every saving slow. */
export interface Past {
  people: [string, string];
  count: number;
  /** Seconds. */
  end: number;
}

export type Person = Json<UserEntity> & { userID: string };

/** How one person has left a chat. */
export interface Entry {
  /** All up to this message has been read. */
  readSeq: number;
  /** All up to this message went with a deleted conversation. */
  clearedSeq: number;
  /** The ids of the messages that the person has deleted for herself. */
  deleted?: string[];
  draftText?: string | null;
  draftTimestamp?: number;
}

export interface Chats {
  /** Accounts that nobody signs in to by the app: advisers who answer by themselves, and senders of notices. */
  people: Record<string, Person>;
  groups: Record<string, Group>;
  /** By chat: the group's id, or the two people's ids, sorted and with a "|" between. */
  messages: Record<string, Message[]>;
  pasts: Record<string, Past>;
  /** By person and the other person's or the group's conversation id. */
  entries: Record<string, Record<string, Entry>>;
}
