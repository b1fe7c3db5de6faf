import { MessageElemTypeEnum as NodeType } from '@/easy_im/entity/message_node';

import { fail } from '../../call';
import { Hub } from '../../im/hub';
import { employRobots } from '../../im/robots';
import type { Group } from '../../im/types';
import type { World } from '../../world';

interface Text {
  from: string;
  /** Into this group; otherwise to `user` alone. */
  groupID?: string;
  text?: string;
  /** A custom message, or whatever text stands in its place. */
  data?: unknown;
  times?: number;
}

/** What a test wants to happen to one person's app. All that is given happens, in this order. */
interface Wish {
  /** An account name or the id of the message service. */
  user: string;
  /** Anything that the SDK can report. */
  notice?: { name: string; payload?: unknown };
  send?: Text;
  refuse?: { method: string; code: number; times?: number };
  /** Milliseconds without a connection. */
  cut?: number;
  expire?: boolean;
  revoke?: { from: string; msgID: string };
  createGroup?: Pick<Group, 'groupID'> & Partial<Omit<Group, 'members'>>;
  /** Of that group; otherwise the person alone. */
  members?: string[];
  dismissGroup?: string;
}

/** The message service under the chats, and the calls of the platform that belong to it. */
export default function im({ api, im, accounts, signatures, server, store }: World) {
  const hub = new Hub(server, im, signatures, store);
  employRobots(im);

  api.get('tencent/getUserSig', call => {
    if (call.text('userId') !== call.user.tid) fail(403, '只能获取本人的签名');
    return { appId: 1400000003, userSig: signatures.issue(call.user.tid) };
  });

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
