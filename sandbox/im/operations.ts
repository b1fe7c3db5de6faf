/*
 * Builds a table of handlers, each run on behalf of the user whose id is its first argument. The
 * other arguments arrive untyped, so lists, counts and chat ids are converted or refused before
 * use. Handlers read from the chat book, while sending, revoking and group changes go through the
 * message service. Those that edit a user's entry directly, such as a draft, must report the chat
 * themselves if apps are to hear of it.
 */
import { fail } from '../call';
import { now } from '../clock';
import { issuePolicy } from '../storage';
import { Chat } from './chat_book';
import type { MessageService } from './message_service';
import type { Node } from './types';

const MEMBERS_PAGE = 50;

type Args = Record<string, unknown>;

/**
 * Refuses anything but an array, even a single string. Elements become strings, so the number 7
 * finds the id "7".
 */
const texts = (value: unknown) =>
  (Array.isArray(value) ? value : fail(6017, 'A list is missing')).map(String);
const absentAsNull = (value: unknown) => (value === undefined || value === null ? null : String(value));

/** The methods that apps can call, with the names of the SDK. */
export function operations(im: MessageService): Record<string, (userID: string, args: Args) => unknown> {
  const { book } = im;
  // The person wins if both ids are given: user "a" with group "g" yields "c2c_a". An empty id
  // counts as absent.
  const chatOf = (viewer: string, { userID, groupID }: Args) => {
    if (!userID && !groupID) fail(6017, 'Neither a person nor a group');
    return new Chat(viewer, userID ? `c2c_${String(userID)}` : `group_${String(groupID)}`);
  };
  // The person's fields come first, so that the id and the join time of the membership override
  // them.
  const showMember = ({ userID, joinTime }: { userID: string; joinTime: number }) => ({
    ...book.person(userID),
    userID,
    joinTime,
  });
  // Replaces the member list with its length: three members become a `memberCount` of 3.
  const showGroup = (group: (typeof book.groups)[number]) => {
    const { members, ...rest } = group;
    return { ...rest, memberCount: members.length };
  };

  return {
    ping: () => null,

    // Unknown ids are dropped, so the result can be shorter than the request.
    getUsersInfo: (_, { userIDList }) => texts(userIDList).flatMap(it => book.person(it) ?? []),

    getConversationList(viewer, { nextSeq, count }) {
      const start = Number(nextSeq);
      const end = start + Number(count);
      // Chats without messages get the time 0 and therefore sink to the end of the list.
      const all = book
        .chatsOf(viewer)
        .map(chat => ({ chat, time: book.lastMessage(chat)?.timestamp ?? 0 }))
        .sort((a, b) => b.time - a.time);
      // `nextSeq` is an offset in the sorted list. With 25 chats and a count of 10, the calls
      // start at 0, 10 and 20; the third reaches 30, so it is the last and returns 0. As 0 is also
      // the first offset, callers must look at `finished`.
      const finished = end >= all.length;
      const conversationList = all.slice(start, end).map(it => book.showConversation(it.chat));
      return { nextSeq: finished ? 0 : end, finished, conversationList };
    },

    getConversation(viewer, { conversationID }) {
      const chat = new Chat(viewer, String(conversationID));
      return book.entry(chat) && book.showConversation(chat);
    },

    deleteConversation(viewer, { conversationID }) {
      const chat = new Chat(viewer, String(conversationID));
      const entry = book.entry(chat);
      // The user has left the group, or it was dismissed. A new entry would show the chat in the list again.
      if (!entry) return;
      // The entry stays and only its marks move. If the last number is 42, messages up to 42
      // become read and hidden, and a message numbered 43 is visible again.
      const seq = book.messages(chat).at(-1)?.seq ?? 0;
      Object.assign(entry, { readSeq: seq, clearedSeq: seq, draftText: null });
    },

    setConversationDraft(viewer, { conversationID, draftText }) {
      const chat = new Chat(viewer, String(conversationID));
      // An emptied draft is stored as null, like an absent one, and its time goes back to 0.
      const text = absentAsNull(draftText) || null;
      Object.assign(book.enter(chat), {
        draftText: text,
        draftTimestamp: text === null ? 0 : Math.floor(now() / 1000),
      });
      im.onChanged(chat);
    },

    sendMessage(viewer, { msgID, receiver, groupID, node }) {
      // The fallback lets a message without a node reach the check below, instead of failing here
      // with a TypeError.
      const { nodeType } = (node ?? {}) as Partial<Node>;
      if (typeof msgID !== 'string' || !nodeType) fail(6021, 'The message has no id or no content');
      const target = { receiver: absentAsNull(receiver), groupID: absentAsNull(groupID) };
      const message = im.send(viewer, { ...target, msgID, node: node as Node });
      // Runs after the message has been sent, because the automatic replies hook in here and
      // answer it.
      im.onSent(chatOf(viewer, { userID: receiver, groupID }), message);
    },

    getHistoryMessageList(viewer, { count, lastMsgID, ...chatId }) {
      const chat = chatOf(viewer, chatId);
      const messages = book.visible(chat);
      // The message with this id is itself excluded. With 50 messages and a count of 20, the first
      // call returns indexes 49 to 30; passing the id of index 30 then returns 29 to 10.
      const end = lastMsgID ? messages.findIndex(it => it.msgID === lastMsgID) : messages.length;
      // `lastMsgID` may be the id of a message that was never sent. Then returns the newest messages.
      const older = messages.slice(0, end < 0 ? messages.length : end);
      return older
        .slice(-Number(count))
        .reverse()
        .map(it => book.showMessage(chat, it));
    },

    revokeMessage: (viewer, { msgID }) => im.revoke(viewer, msgID),

    markMessageAsRead: (viewer, chatId) => im.markRead(chatOf(viewer, chatId)),

    findMessages: (viewer, { msgIDList }) =>
      texts(msgIDList).flatMap(msgID => {
        // `find` also tells which chat holds the message, since the app sends only message ids.
        // Ids that are not found are left out.
        const found = book.find(viewer, msgID);
        return found ? book.showMessage(found.chat, found.message) : [];
      }),

    deleteMessageFromLocalStorage(viewer, { msgID }) {
      const { chat, message } = book.find(viewer, msgID) ?? fail(6016, 'There is no such message');
      (book.enter(chat).deleted ??= []).push(message.msgID);
      im.onChanged(chat);
    },

    getGroupMemberList(_, { groupID, nextSeq }) {
      const { members } = im.groupOf(groupID);
      const start = Number(nextSeq);
      // With 120 members the pages start at 0, 50 and 100. The last one returns 0, which here is
      // the only sign of the end.
      const end = start + MEMBERS_PAGE;
      return {
        nextSeq: end < members.length ? end : 0,
        memberInfoList: members.slice(start, end).map(showMember),
      };
    },

    getGroupMembersInfo(_, { groupID, memberList }) {
      const wanted = texts(memberList);
      // The result follows the order of the group, not of the request. Ids of non-members are
      // ignored, and a repeated id yields one member.
      return im
        .groupOf(groupID)
        .members.filter(it => wanted.includes(it.userID))
        .map(showMember);
    },

    getGroupsInfo: (_, { groupIDList }) =>
      texts(groupIDList).flatMap(it => {
        const group = book.group(it);
        return group ? showGroup(group) : [];
      }),

    getJoinedGroupList: viewer =>
      book.groups
        .filter(it => it.groupType === 'Public' && it.members.some(member => member.userID === viewer))
        .map(showGroup),

    joinGroup: (viewer, { groupID }) => im.join(viewer, groupID),
    quitGroup: (viewer, { groupID }) => im.quit(viewer, groupID),

    // Wraps the one invitee in a list, so that both kinds of invitation share one path; only the
    // other kind passes a group.
    invite: (viewer, { invitee, data }) => im.invite(viewer, [String(invitee)], String(data)),
    inviteInGroup: (viewer, { groupID, inviteeList, data }) =>
      im.invite(viewer, texts(inviteeList), String(data), im.groupOf(groupID).groupID),
    /** Invitations are not stored, so there is nothing to cancel. */
    cancel: () => null,

    /** Permits an app to upload a file, which it does before it sends the message with the file. */
    getUploadPolicy: () => issuePolicy(),
  };
}
