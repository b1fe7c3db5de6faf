import { randomUUID } from 'node:crypto';

import {
  GroupChangedInfoTypeEnum as GroupChange,
  type GroupChangedInfoEntity,
} from '@/easy_im/entity/group_entity';
import { GroupTipsTypeEnum as Tip, MessageElemTypeEnum as NodeType } from '@/easy_im/entity/message_node';
import { Emitter } from '@/platform/emitter';
import type { Json } from '@/vesk_base/entity/record';

import type { Accounts } from '../accounts';
import { fail } from '../call';
import { now } from '../clock';
import { serviceGroupId } from '../seed/chat/chats';
import type { Store } from '../store';
import { Chat, ChatBook } from './chat_book';
import { Mailboxes } from './mailboxes';
import type { Group, Message, Node } from './types';

/** Maximum length of a message's content as JSON. */
const SIZE_LIMIT = 12 * 1024;
/** Seconds in which a message can be withdrawn. */
const REVOKE_TIME = 120;
/** Number of messages kept for each live room. */
const LIVE_LIMIT = 200;

/** Recognises anchors of live rooms. Their messages to and from a viewer are signals and appear in no list of chats. */
const isAnchor = (userID: string | null) => !!userID?.startsWith('anchor-');

const seconds = () => Math.floor(now() / 1000);

interface Draft {
  /** The receiving user; null for a message to a group. */
  receiver?: string | null;
  groupID?: string | null;
  node: Node;
  /** Set by the app, so that a retry is recognised as the same message. */
  msgID?: string;
  /** True if a server writes in the sender's name. The sender's app then gets a new message and not a confirmation. */
  isWrittenFor?: boolean;
}

/**
 * The chat service. Apps reach it through the `Hub`; the subjects of the sandbox use it directly:
 *
 *     im.send('administrator', { receiver: user.tid, node: notice('sys_order_create', { orderId }) });
 */
export class MessageService {
  readonly book: ChatBook;
  readonly mailboxes: Mailboxes;
  /** Called for each message that an app has sent. */
  onSent: (chat: Chat, message: Message) => void = () => {};
  /** Fires for every message, also for those of servers. `chat` is the sender's view of the chat. */
  readonly sent = new Emitter<{ chat: Chat; message: Message }>();
  readonly joined = new Emitter<{ userID: string; groupID: string }>();
  /** Returns true if the chat's viewer is not allowed to write in the chat. */
  isMuted: (chat: Chat) => boolean = () => false;
  /** Called when a chat changes in the list of chats of one user, `chat.viewer`. */
  onChanged: (chat: Chat) => void = () => {};

  constructor(store: Store, accounts: Accounts) {
    this.book = new ChatBook(store, accounts);
    this.mailboxes = new Mailboxes(store);
  }

  send(
    sender: string,
    { receiver = null, groupID = null, node, msgID: draftID, isWrittenFor }: Draft,
  ): Message {
    const chat = new Chat(sender, receiver === null ? `group_${groupID}` : `c2c_${receiver}`);
    const msgID = draftID ?? randomUUID();
    const messages = this.book.messages(chat);
    const known = messages.findLast(it => it.msgID === msgID);
    if (known) return known;
    if (JSON.stringify(node).length > SIZE_LIMIT) fail(80002, 'The message is too long');
    if (!draftID && groupID === serviceGroupId(sender) && !this.book.group(groupID)) {
      // Without a `msgID`, the message is not from an app: a server writes in the customer's name. As long as the
      // customer has no agent, there is no group to receive the message, so it is only added to the history.
      const kept = this.storeInServiceChat(sender, sender, node);
      this.mailboxes.post(sender, 'onMessageSendSucc', this.book.showMessage(chat, kept));
      return kept;
    }
    const group = receiver === null ? this.groupOf(groupID) : null;
    if (group && !isMember(group, sender)) fail(10007, `${sender} is not in the group`);
    if (!group && !this.book.person(receiver)) fail(70107, `${receiver} does not exist`);
    if (this.isMuted(chat)) fail(20012, `${sender} is muted`);

    const seq = (messages.at(-1)?.seq ?? 0) + 1;
    const message: Message = { msgID, sender, timestamp: seconds(), seq, node };
    messages.push(message);
    const isLive = group ? group.groupType === 'AVChatRoom' : isAnchor(sender) || isAnchor(receiver);
    if (isLive && messages.length > LIVE_LIMIT) messages.shift();
    const viewers = group
      ? group.members.map(it => new Chat(it.userID, chat.id))
      : [chat, new Chat(receiver!, `c2c_${sender}`)];
    for (const view of viewers) {
      if (!this.book.isAccount(view.viewer)) continue;
      if (!isLive) this.book.enter(view);
      const name = view.viewer === sender && !isWrittenFor ? 'onMessageSendSucc' : 'onNewMessage';
      const shown = this.book.showMessage(view, message);
      if (isLive) this.mailboxes.tell(view.viewer, name, shown);
      else this.mailboxes.post(view.viewer, name, shown);
      if (!isLive) this.onChanged(view);
    }
    this.sent.emit({ chat, message });
    return message;
  }

  /**
   * Adds a message to the history of a customer's chat with the customer service. The history exists even without a
   * group. No app is notified.
   */
  storeInServiceChat(customer: string, sender: string, node: Node): Message {
    const messages = this.book.messages(new Chat(customer, `group_${serviceGroupId(customer)}`));
    const message = {
      msgID: randomUUID(),
      sender,
      timestamp: seconds(),
      seq: (messages.at(-1)?.seq ?? 0) + 1,
      node,
    };
    messages.push(message);
    return message;
  }

  revoke(userID: string, msgID: unknown) {
    const { chat, message } = this.book.find(userID, msgID) ?? fail(20022, 'There is no such message');
    if (message.sender !== userID) fail(20022, 'The message is from another user');
    if (message.isRevoked) fail(20023, 'The message has been withdrawn');
    if (seconds() - message.timestamp > REVOKE_TIME) fail(20016, 'The message is too old');
    message.isRevoked = true;
    for (const view of this.viewsOf(chat)) {
      this.mailboxes.post(view.viewer, 'onMessageRevoked', message.msgID);
      this.onChanged(view);
    }
  }

  markRead(chat: Chat) {
    if (chat.groupID !== null) this.groupOf(chat.groupID);
    const last = this.book.messages(chat).at(-1);
    const entry = this.book.entry(chat);
    if (!last || !entry || entry.readSeq >= last.seq) return;
    entry.readSeq = last.seq;
    this.onChanged(chat);
    if (chat.userID === null || !this.book.isAccount(chat.userID)) return;
    this.mailboxes.post(chat.userID, 'onC2CReadReceipt', [{ userID: chat.viewer, timestamp: seconds() }]);
  }

  createGroup(group: Partial<Group> & { groupID: string }, memberIDs: string[]): Group {
    const joinTime = seconds();
    const made: Group = {
      groupType: 'Public',
      owner: memberIDs[0],
      members: memberIDs.map(userID => ({ userID, joinTime })),
      ...group,
    };
    this.book.addGroup(made);
    for (const userID of this.accountsIn(made)) {
      if (made.groupType === 'Public') this.book.enter(new Chat(userID, `group_${made.groupID}`));
      this.mailboxes.post(userID, 'onGroupCreated', made.groupID);
    }
    return made;
  }

  dismissGroup(groupID: string, opUser: string | null = null) {
    const group = this.groupOf(groupID);
    this.book.removeGroup(group);
    for (const userID of this.accountsIn(group)) {
      this.book.leave(new Chat(userID, `group_${groupID}`));
      this.mailboxes.post(userID, 'onGroupDismissed', { groupID, opUser: this.book.person(opUser) });
    }
  }

  join(userID: string, groupID: unknown) {
    const group = this.groupOf(groupID);
    if (isMember(group, userID)) return;
    group.members.push({ userID, joinTime: seconds() });
    const memberList = [this.book.person(userID)];
    this.tellGroup(group, 'onMemberEnter', { groupID, memberList });
    this.tip(group, { type: Tip.Join, memberList });
    this.joined.emit({ userID, groupID: group.groupID });
  }

  quit(userID: string, groupID: unknown) {
    const group = this.groupOf(groupID);
    if (!isMember(group, userID)) fail(10007, `${userID} is not in the group`);
    this.remove(group, userID);
    const member = this.book.person(userID);
    this.mailboxes.post(userID, 'onQuitFromGroup', groupID);
    this.tellGroup(group, 'onMemberLeave', { groupID, member });
    this.tip(group, { type: Tip.Quit, memberList: [member] });
  }

  /** Sets the given fields of the group; `customInfo` is merged with the existing one. */
  changeGroup(groupID: string, { customInfo = {}, ...fields }: Partial<Group>, opUser: string | null = null) {
    const group = this.groupOf(groupID);
    Object.assign(group, fields, { customInfo: { ...group.customInfo, ...customInfo } });
    const changInfo: Json<GroupChangedInfoEntity>[] = Object.entries(customInfo ?? {}).map(
      ([key, value]) => ({
        type: GroupChange.Custom,
        key,
        value,
      }),
    );
    const names = {
      groupName: GroupChange.Name,
      introduction: GroupChange.Introduction,
      notification: GroupChange.Notification,
      faceUrl: GroupChange.FaceUrl,
    };
    for (const [name, type] of Object.entries(names)) {
      const value = fields[name as keyof typeof names];
      if (value !== undefined) changInfo.push({ type, value });
    }
    this.tellGroup(group, 'onGroupInfoChanged', { groupID, changInfo });
    this.tip(group, {
      type: Tip.GroupInfoChange,
      opMember: this.book.person(opUser),
      groupChangeInfoList: changInfo,
    });
  }

  /** Sends an invitation only to invitees whose app is connected. The others never get it, since it would be stale. */
  invite(inviter: string, inviteeList: string[], data: string, groupID: string | null = null): string {
    const inviteID = randomUUID();
    const invitation = { inviteID, groupID, inviter, inviteeList, data };
    for (const invitee of inviteeList) this.mailboxes.tell(invitee, 'onReceiveNewInvitation', invitation);
    return inviteID;
  }

  groupOf(groupID: unknown): Group {
    return this.book.group(groupID) ?? fail(10010, `The group ${String(groupID)} does not exist`);
  }

  private tip(group: Group, tip: object) {
    if (group.groupType === 'AVChatRoom') return;
    this.send('administrator', { groupID: group.groupID, node: { nodeType: NodeType.GroupTips, ...tip } });
  }

  private tellGroup(group: Group, name: string, payload: unknown) {
    const isLive = group.groupType === 'AVChatRoom';
    for (const userID of this.accountsIn(group))
      this.mailboxes[isLive ? 'tell' : 'post'](userID, name, payload);
  }

  private remove(group: Group, userID: string) {
    group.members = group.members.filter(it => it.userID !== userID);
    this.book.leave(new Chat(userID, `group_${group.groupID}`));
  }

  private accountsIn(group: Group) {
    return group.members.map(it => it.userID).filter(it => this.book.isAccount(it));
  }

  /** The views of a chat by all its participants with an account. */
  private viewsOf(chat: Chat): Chat[] {
    const group = this.book.group(chat.groupID);
    if (group) return this.accountsIn(group).map(userID => new Chat(userID, chat.id));
    const peer = new Chat(chat.userID!, `c2c_${chat.viewer}`);
    return [chat, peer].filter(it => this.book.isAccount(it.viewer));
  }
}

const isMember = (group: Group, userID: string) =>
  userID === 'administrator' || group.members.some(it => it.userID === userID);
