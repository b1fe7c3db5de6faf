import { MessageElemTypeEnum as NodeType } from '@/easy_im/entity/message_node';

import { fail } from '../../call';
import { Hub } from '../../im/hub';
import { employRobots } from '../../im/robots';
import type { Group } from '../../im/types';
import type { World } from '../../world';

interface Text {
  /** The sender, by account name or chat id. */
  from: string;
  /** Sends to this group instead of to `user`. */
  groupID?: string;
  text?: string;
  /** Sends a custom message with this JSON instead of a text. A string is sent as it is, even if it is no JSON. */
  data?: unknown;
  /** Sends the text this many times, numbered from 1. */
  times?: number;
}

/** The fields of `/_test/im`. All that are given take effect, in this order. */
interface Wish {
  /** The name of an account, such as "anna", or a chat id, such as "brask_1001". */
  user: string;
  /** Sends any event of the chat SDK to the user's app, such as `{ "name": "onKickedOffline" }`. */
  notice?: { name: string; payload?: unknown };
  /** Sends a message to the user. */
  send?: Text;
  /** Answers the next calls of a method of the chat SDK with an error: one call, or `times`. */
  refuse?: { method: string; code: number; times?: number };
  /** Breaks the app's connection to the chat service, and refuses new ones for this many milliseconds. */
  cut?: number;
  /** Lets the user's signature for the chat service expire. */
  expire?: boolean;
  /** Withdraws a message that `from` has sent. */
  revoke?: { from: string; msgID: string };
  /** Creates a group chat with `members`, a list of chat ids. If that is omitted, the user is the only member. */
  createGroup?: Pick<Group, 'groupID'> & Partial<Omit<Group, 'members'>>;
  members?: string[];
  /** Dismisses the group with this id. */
  dismissGroup?: string;
}

/** The chat service, and the platform's endpoint for its signatures. */
export default function im({ api, im, accounts, signatures, server, store }: World) {
  const hub = new Hub(server, im, signatures, store);
  employRobots(im);

  api.get('tencent/getUserSig', call => {
    if (call.text('userId') !== call.user.tid) fail(403, '只能获取本人的签名');
    return { appId: 1400000003, userSig: signatures.issue(call.user.tid) };
  });

  /** Triggers events in the chats of a user. */
  server.post<{ Body: Wish }>('/_test/im', async ({ body }) => {
    const user = accounts.named(body.user)?.tid ?? body.user;
    const { notice, send, refuse, cut, expire, revoke, createGroup, members = [user], dismissGroup } = body;
    if (notice) im.mailboxes.tell(user, notice.name, notice.payload);
    for (let count = 0; send && count < (send.times ?? 1); count++) {
      const { from, groupID, text, data } = send;
      const node =
        data === undefined
          ? { nodeType: NodeType.Text, content: send.times ? `${text} ${count + 1}` : text }
          : { nodeType: NodeType.Custom, data: typeof data === 'string' ? data : JSON.stringify(data) };
      im.send(accounts.named(from)?.tid ?? from, groupID ? { groupID, node } : { receiver: user, node });
    }
    if (refuse) hub.refuse(user, refuse.method, refuse.code, refuse.times);
    if (cut !== undefined) hub.cut(user, cut);
    if (expire) hub.expire(user);
    if (revoke) im.revoke(accounts.named(revoke.from)?.tid ?? revoke.from, revoke.msgID);
    if (createGroup) im.createGroup(createGroup, members);
    if (dismissGroup) im.dismissGroup(dismissGroup);
    return {};
  });
}
